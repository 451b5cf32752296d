import { CODES } from '../../src/core/AppConstants';
import type { CheckedInGame, GameCheckInView } from '../../src/offline/gameServices';
import type { SportEventCheckInView } from '../../src/screens/league/sportEventCheckIn/actions';
import type { SwipePlayer } from '../../src/screens/shared/desk/records';
import { ApiProblem, type Context, post, refuse } from '../router';
import { hasPlayed, isSuspended, nameOf, networkOf, playerOf, rosterOf, school, sportOf } from '../school';
import type { Game, Member, SportEvent } from '../school/records';
import { screenView } from '../screenView';
import { mayEdit, ownTeamId, shownGame } from './game';
import { gameDeskView, gameEditView } from './gameEdit';
import { membershipIn } from './memberSearch';
import {
  checkInView,
  createExpected,
  doubtAbout,
  EXPECTED,
  findMember,
  greeting,
  mayCreate,
  noAccountYet,
} from './sessionCheckIn';
import { ownEvent } from './sportEventEditors';
import { seat } from './teamSignUp';

/** Staff and officials check the players of games and sport events in. */

const notFound = () => refuse(CODES.SID_NOT_MATCH, 'Nobody has this ID.');
const mayAdd = ({ input }: Context) => input.isAddEligibleParticipants || input.isAutomaticallyAddEligibleParticipants;

const whichTeam = () => refuse(CODES.REQUIE_VALID_TEAM, 'Which team?');
/** The team that the staff has chosen. */
const teamOf = ({ input }: Context, { team1Id, team2Id }: Game) => [team1Id, team2Id].find(id => id === input.teamId);

/** Puts somebody who came along on a team, once the staff has allowed it. */
function join({ input }: Context, teamId: string, member: Member) {
  const team = school.teams.get(teamId);
  const league = school.leagues.get(team.leagueId);
  const membership = membershipIn(member, sportOf(league).networkId);
  const isFull = rosterOf(teamId).length >= league.maxPlayers;
  const isElsewhere = school.teams.where(one => one.leagueId === league.id && !!playerOf(member.id, one.id)).length > 0;
  const reasons = [
    isFull && `${team.name} is full.`,
    isElsewhere && `${member.firstName} plays for another team of ${league.name}.`,
  ].filter(Boolean);
  if (reasons.length && !input.isCheckInAnyway) return refuse(CODES.CHECK_REQUIREMENTS_TIPS, reasons.join('||'));
  if (membership.unsignedWaivers?.length && input.isRequireWaiverWhenAdding && !input.isAcceptTerms) {
    return refuse(CODES.REQUIRE_ACCEPT_TERM, 'The waiver is not signed.');
  }
  if (league.chargePlayer && input.checkIfNeedShowPaymentAlert) {
    return refuse(CODES.REQUIRE_PAYMENT, 'The player has not paid.');
  }
  if (input.isAcceptTerms) membership.unsignedWaivers = undefined;
  const own = { isCaptain: false, isConfirmed: true, hasPaid: !league.chargePlayer, jerseyNumber: '' };
  seat(team, member, own);
}

function checkInToGame(context: Context, game: Game, member: Member) {
  const doubt = doubtAbout(context, member, networkOf(game));
  if (doubt) return doubt;
  const ownId = ownTeamId(game, member);
  const teamId = ownId || teamOf(context, game);
  if (teamId && isSuspended(member.id, school.teams.get(teamId))) {
    throw new ApiProblem(1, `${nameOf(member)} is suspended.`);
  }
  if (!ownId) {
    if (!mayAdd(context)) return refuse(CODES.NOT_GAME_MEMBER, `${nameOf(member)} plays for neither team. Add them?`);
    if (!teamId) return whichTeam();
    const refusal = join(context, teamId, member);
    if (refusal) return refusal;
  }
  const players = [game.team1Id, game.team2Id].flatMap(rosterOf).map(({ memberId }) => memberId);
  game.attendees = new Set([...players.filter(memberId => hasPlayed(game, memberId)), member.id]);
  return { ...greeting(member), gameEditScoreVm: gameEditView(context, game) } satisfies SwipePlayer & CheckedInGame;
}

function checkInToEvent(context: Context, event: SportEvent, member: Member) {
  const start = event.starts?.find(({ id }) => String(id) === String(context.input.startTimeId));
  if (event.starts && !start) throw new ApiProblem(1, 'This start time does not exist.');
  const doubt = doubtAbout(context, member, sportOf(school.leagues.get(event.leagueId)).networkId);
  if (doubt) return doubt;
  const { teamIds } = start ?? event;
  if (!teamIds.some(teamId => playerOf(member.id, teamId)?.isConfirmed)) {
    if (!mayAdd(context)) return refuse(CODES.NOT_EVENT_MEMBER, `${nameOf(member)} does not take part. Add them?`);
    const [smallest] = [...teamIds].sort((one, other) => rosterOf(one).length - rosterOf(other).length);
    const refusal = smallest && join(context, smallest, member);
    if (refusal) return refusal;
  }
  event.playedIds.add(member.id);
  return greeting(member);
}

/** A game that the caller may take the attendance of. */
function ownGame(context: Context, id?: number): Game {
  const game = shownGame(context, id);
  if (!mayEdit(game, context.requireMember())) context.requireStaff(networkOf(game));
  return game;
}

export const playerCheckIn = [
  post('/v3/views/mobile/games/swipecardcheckin', context => {
    const gameEditScoreVm = gameDeskView(context, ownGame(context, context.input.entityId));
    return screenView<GameCheckInView>(context, { swipeCardCheckInVm: { gameEditScoreVm } });
  }),
  post('/v4/games/checkinplayer', context => {
    const game = ownGame(context);
    const member = findMember(context, networkOf(game));
    if (member) return checkInToGame(context, game, member);
    if (!EXPECTED.has(context.input.entityId)) return notFound();
    return mayCreate(context) && !teamOf(context, game) ? whichTeam() : noAccountYet(context);
  }),
  post('/v4/games/createandcheckinplayer', context => {
    const game = ownGame(context);
    if (!teamOf(context, game)) return whichTeam();
    return checkInToGame(context, game, createExpected(context, networkOf(game)));
  }),

  post('/v4/views/mobile/leagues/sportevent/swipecardcheckin', context => {
    const { networkId } = sportOf(school.leagues.get(ownEvent(context).leagueId));
    return screenView<SportEventCheckInView>(context, {
      swipeCheckInSportEventVm: checkInView(school.networks.get(networkId)),
    });
  }),
  post('/v3/leagues/sportevent/checkinplayer', context => {
    const event = ownEvent(context);
    const { networkId } = sportOf(school.leagues.get(event.leagueId));
    const member = findMember(context, networkId);
    if (member) return checkInToEvent(context, event, member);
    const known = EXPECTED.get(context.input.entityId);
    if (!known) return notFound();
    if (!mayCreate(context)) return noAccountYet(context);
    context.input.createAccountInfo = { ...known, gender: 'female', status: 1 };
    return checkInToEvent(context, event, createExpected(context, networkId));
  }),
];
