import { WAITLIST_DEFAULT_ID } from '../../src/core/AppConstants';
import type { DivisionPreferenceVm } from '../../src/screens/team/divisionPreference/actions';
import type { MoveTeamView } from '../../src/screens/team/moveTeam/actions';
import { db, hierarchyOf } from '../db';
import { idAndName, leaguesOf, unique } from '../db/intramurals';
import type { Team } from '../db/records';
import { ApiError, get, post } from '../router';
import { screenView } from '../screenView';
import { requireTeamAdmin } from './teamRights';

/** A team's division, and the divisions that the team prefers. */

const divisionsOf = (leagueId: string) => db.divisions.where(division => division.leagueId === leagueId);

const withWaitlist = (leagueId: string) => {
  const { allowWaitList, waitlistAlias } = db.leagues.get(leagueId);
  const waitlist = allowWaitList ? [{ id: WAITLIST_DEFAULT_ID, name: waitlistAlias }] : [];
  return [...divisionsOf(leagueId).map(idAndName), ...waitlist];
};

function moveTo(team: Team, divisionId: string) {
  if (divisionId === WAITLIST_DEFAULT_ID) {
    if (!hierarchyOf(team).league.allowWaitList) throw new ApiError(1, 'This league has no waitlist.');
    team.divisionId = null;
    return;
  }
  const division = db.divisions.get(divisionId);
  const others = db.teams.where(other => other.divisionId === division.id && other !== team);
  if (others.length >= division.maxTeams) throw new ApiError(1, `${division.name} is full.`);
  Object.assign(team, { leagueId: division.leagueId, divisionId: division.id });
}

export const teamDivisions = [
  post('/v3/views/mobile/teams/moveteam', context => {
    const team = requireTeamAdmin(context, context.input.entityId);
    const { league, sport, network } = hierarchyOf(team);
    const viewModel = {
      sportList: unique(leaguesOf(network.id).map(({ sportId }) => db.sports.get(sportId))).map(idAndName),
      leagueList: leaguesOf(network.id, { sportId: sport.id }).map(idAndName),
      divisionList: withWaitlist(league.id),
      initFromNetworkId: network.id,
      initFromSportId: sport.id,
      initFromLeagueId: league.id,
      initFromDivisionId: team.divisionId ?? WAITLIST_DEFAULT_ID,
    };
    return screenView<MoveTeamView>(context, { viewModel });
  }),
  post('/v3/teams/:id/changedivision', context =>
    moveTo(requireTeamAdmin(context, context.params.id), String(context.input.targetDivisionId)),
  ),

  get('/v3/teams/:id/divisionpreference', (context): DivisionPreferenceVm => {
    const { leagueId, rankedDivisionIds = [] } = requireTeamAdmin(context, context.params.id);
    const offered = divisionsOf(leagueId).map(({ id, name }) => ({ id, name, objType: 'division', logo: '' }));
    return {
      divisionList: offered.map(division => ({ ...division, isSelected: rankedDivisionIds.includes(division.id) })),
      divisionPreferenceList: rankedDivisionIds.flatMap(id => offered.filter(division => division.id === id)),
    };
  }),
  post('/v3/teams/:id/updatedivisionrank', context => {
    const team = requireTeamAdmin(context, context.params.id);
    const offered = divisionsOf(team.leagueId).map(({ id }) => id);
    const ranked = unique<string>(context.input.divisionPreferences ?? []);
    if (!ranked.every(id => offered.includes(id))) throw new ApiError(1, 'This division is not one of the league.');
    team.rankedDivisionIds = ranked;
    return true;
  }),
];
