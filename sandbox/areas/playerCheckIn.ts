import { CODES } from '../../src/core/AppConstants';
import type { CheckedInGame, GameCheckInView } from '../../src/offline/gameServices';
import type { SportEventCheckInView } from '../../src/screens/league/sportEventCheckIn/actions';
import type { SwipePlayer } from '../../src/screens/shared/desk/records';
import { db, hasPlayed, isSuspended, nameOf, networkIdOf, playerOf, rosterOf, sportOf } from '../db';
import type { Game, Member, SportEvent } from '../db/records';
import { ApiError, type Context, post, refuse } from '../router';
import { screenView } from '../screenView';
import { isOfficial, ownTeamId, requireGame } from './game';
import { gameDeskView, gameEditView } from './gameEditViews';
import { membershipIn } from './memberSearch';
import {
  canCreateAccount,
  checkedInPlayer,
  checkInView,
  createStudentAccount,
  findCheckInWarning,
  findMember,
  refuseWithoutAccount,
  STUDENTS_WITHOUT_ACCOUNT,
} from './sessionCheckIn';
import { requireEditableEvent } from './sportEventEditors';
import { createPlayer } from './teamSignUp';

/** Staff and officials check players in to games and sport events. */

const notFound = () => refuse(CODES.SID_NOT_MATCH, 'Nobody has this ID.');
const canAddPlayer = ({ input }: Context) =>
  input.isAddEligibleParticipants || input.isAutomaticallyAddEligibleParticipants;

const refuseWithoutTeam = () => refuse(CODES.REQUIE_VALID_TEAM, 'Which team?');
/** The team that the staff have chosen. */
const teamOf = ({ input }: Context, { team1Id, team2Id }: Game) => [team1Id, team2Id].find(id => id === input.teamId);

/** Adds a player who has come without being on a team. Returns a refusal if the staff must decide something first. */
function addToTeam({ input }: Context, teamId: string, member: Member) {
  const team = db.teams.get(teamId);
  const league = db.leagues.get(team.leagueId);
  const membership = membershipIn(member, sportOf(league).networkId);
  const isFull = rosterOf(teamId).length >= league.maxPlayers;
  const isElsewhere = db.teams.where(one => one.leagueId === league.id && !!playerOf(member.id, one.id)).length > 0;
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
  const fields = { isCaptain: false, isConfirmed: true, hasPaid: !league.chargePlayer, jerseyNumber: '' };
  createPlayer(team, member, fields);
}

function checkInToGame(context: Context, game: Game, member: Member) {
  const warning = findCheckInWarning(context, member, networkIdOf(game));
  if (warning) return warning;
  const ownId = ownTeamId(game, member);
  const teamId = ownId || teamOf(context, game);
  if (teamId && isSuspended(member.id, db.teams.get(teamId))) {
    throw new ApiError(1, `${nameOf(member)} is suspended.`);
  }
  if (!ownId) {
    if (!canAddPlayer(context))
      return refuse(CODES.NOT_GAME_MEMBER, `${nameOf(member)} plays for neither team. Add them?`);
    if (!teamId) return refuseWithoutTeam();
    const refusal = addToTeam(context, teamId, member);
    if (refusal) return refusal;
  }
  const players = [game.team1Id, game.team2Id].flatMap(rosterOf).map(({ memberId }) => memberId);
  game.attendees = new Set([...players.filter(memberId => hasPlayed(game, memberId)), member.id]);
  return { ...checkedInPlayer(member), gameEditScoreVm: gameEditView(context, game) } satisfies SwipePlayer &
    CheckedInGame;
}

function checkInToEvent(context: Context, event: SportEvent, member: Member) {
  const start = event.starts?.find(({ id }) => String(id) === String(context.input.startTimeId));
  if (event.starts && !start) throw new ApiError(1, 'This start time does not exist.');
  const warning = findCheckInWarning(context, member, sportOf(db.leagues.get(event.leagueId)).networkId);
  if (warning) return warning;
  const { teamIds } = start ?? event;
  if (!teamIds.some(teamId => playerOf(member.id, teamId)?.isConfirmed)) {
    if (!canAddPlayer(context))
      return refuse(CODES.NOT_EVENT_MEMBER, `${nameOf(member)} does not take part. Add them?`);
    const [smallest] = [...teamIds].sort((one, other) => rosterOf(one).length - rosterOf(other).length);
    const refusal = smallest && addToTeam(context, smallest, member);
    if (refusal) return refusal;
  }
  event.playedIds.add(member.id);
  return checkedInPlayer(member);
}

/** Throws unless the caller is an official of the game, or on the school's staff. */
function requireEditableGame(context: Context, id?: number): Game {
  const game = requireGame(context, id);
  if (!isOfficial(game, context.requireMember())) context.requireStaff(networkIdOf(game));
  return game;
}

export const playerCheckIn = [
  post('/v3/views/mobile/games/swipecardcheckin', context => {
    const gameEditScoreVm = gameDeskView(context, requireEditableGame(context, context.input.entityId));
    return screenView<GameCheckInView>(context, { swipeCardCheckInVm: { gameEditScoreVm } });
  }),
  post('/v4/games/checkinplayer', context => {
    const game = requireEditableGame(context);
    const member = findMember(context, networkIdOf(game));
    if (member) return checkInToGame(context, game, member);
    if (!STUDENTS_WITHOUT_ACCOUNT.has(context.input.entityId)) return notFound();
    return canCreateAccount(context) && !teamOf(context, game) ? refuseWithoutTeam() : refuseWithoutAccount(context);
  }),
  post('/v4/games/createandcheckinplayer', context => {
    const game = requireEditableGame(context);
    if (!teamOf(context, game)) return refuseWithoutTeam();
    return checkInToGame(context, game, createStudentAccount(context, networkIdOf(game)));
  }),

  post('/v4/views/mobile/leagues/sportevent/swipecardcheckin', context => {
    const { networkId } = sportOf(db.leagues.get(requireEditableEvent(context).leagueId));
    return screenView<SportEventCheckInView>(context, {
      swipeCheckInSportEventVm: checkInView(db.networks.get(networkId)),
    });
  }),
  post('/v3/leagues/sportevent/checkinplayer', context => {
    const event = requireEditableEvent(context);
    const { networkId } = sportOf(db.leagues.get(event.leagueId));
    const member = findMember(context, networkId);
    if (member) return checkInToEvent(context, event, member);
    const known = STUDENTS_WITHOUT_ACCOUNT.get(context.input.entityId);
    if (!known) return notFound();
    if (!canCreateAccount(context)) return refuseWithoutAccount(context);
    context.input.createAccountInfo = { ...known, gender: 'female', status: 1 };
    return checkInToEvent(context, event, createStudentAccount(context, networkId));
  }),
];
