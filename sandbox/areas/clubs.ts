import { CODES } from '../../src/core/AppConstants';
import type { ClubTabReply } from '../../src/screens/club/actions';
import type { ClubInfo } from '../../src/screens/club/ClubInfoView';
import type { ClubTeam, ClubTeams } from '../../src/screens/club/ClubTeamsView';
import type { SeasonsViewModel } from '../../src/screens/shared/schoolHome/seasons';
import { db, nameOf, networkHeader, rosterOf, sportOf } from '../db';
import type { League } from '../db/records';
import { ApiError, get, getOrThrow } from '../router';
import { homeView, seasonRows } from './intramural';

/** The clubs of a school: their description, sports and teams. */

const teamsOf = (leagues: League[]) =>
  db.teams
    .where(team => leagues.some(league => league.id === team.leagueId))
    .map((team): ClubTeam => {
      const captain = rosterOf(team.id).find(({ isCaptain }) => isCaptain);
      return {
        teamId: team.id,
        teamName: team.name,
        captainName: captain ? nameOf(db.members.get(captain.memberId)) : '',
        sportType: sportOf(db.leagues.get(team.leagueId)).sportType,
      };
    });

export const clubs = [
  get('/v3/views/mobile/club/default/:tab', (context): ClubTabReply => {
    const network = context.requireViewer(context.input.id, 1);
    if (!network.clubEnabled) throw new ApiError(CODES.CLUB_DISABLED, 'This school has no club sports.');
    const leagues = db.leagues.where(league => {
      const { networkId, isClub } = sportOf(league);
      return isClub && networkId === network.id;
    });
    const tabs: Record<string, () => object> = {
      info: (): ClubInfo => ({ description: network.clubDescription }),
      'sports@sports': (): SeasonsViewModel => ({ leagues: seasonRows(leagues) }),
      'sports@teams': (): ClubTeams => ({ teams: teamsOf(leagues) }),
    };
    const view = context.params.tab!;
    return { ...homeView(context, network.id, view, getOrThrow(tabs, view)()), club: networkHeader(network) };
  }),
];
