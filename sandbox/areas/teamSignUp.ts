/*
 * Signs members up: they create a team as its captain, ask to join one, or accept an invitation.
 * The GET routes send forms built on signUpForm; the POST routes check quiz and answers and then
 * write the player through createPlayer. REQUIREMENTS sets per league how much is asked, and both
 * the forms and checkAnswers follow it. If a fee is due, the records are stored first and the
 * reply is a refusal with the payment address, so REQUIRE_PAYMENT still means that the team or
 * player exists.
 */
import { randomUUID } from 'node:crypto';
import { CODES, WAITLIST_DEFAULT_ID } from '../../src/core/AppConstants';
import type { RegistrationQuestion, SignUpVm } from '../../src/screens/shared/signUp/records';
import type { CreatedTeam, CreateTeamVm, RankTeamColor } from '../../src/screens/team/createTeam/actions';
import type { JoinTeamView } from '../../src/screens/team/joinTeam/actions';
import { db, hierarchyOf, initialsPicture, owedFee, playerOf, rosterOf, sportOf } from '../db';
import type { League, Member, Player, Team } from '../db/records';
import { ApiError, type Context, get, post, type RawReply, refuse } from '../router';
import { screenView } from '../screenView';
import { createPaymentUrl } from './payments';
import { requireQuiz } from './quiz';
import { checkStudentId } from './studentIds';
import { checkCreateTeam, checkJoinTeam } from './wizard';

/** Leagues whose sign-up form asks for nothing or for everything. In all others, players only accept a waiver. */
const REQUIREMENTS: Record<string, 'nothing' | 'everything'> = { l1: 'everything', l3: 'nothing', l6: 'everything' };

/**
 * Answers are matched to these questions by position, as are those to the registration questions
 * below, so a new order changes which answer belongs to which question.
 */
const WAIVER_QUESTIONS = ['Who should we call in an emergency?'];
const REGISTRATION_QUESTIONS: RegistrationQuestion[] = [
  { id: 'level', questionsTitle: 'How well do you play?', type: 1, options: 'For fun@Well@Very well' },
  { id: 'days', questionsTitle: 'On which evenings can you not play?', type: 0, options: '' },
];
export const CARRIERS = ['Northline', 'Meridian Mobile', 'Tellwave'].map((name, index) => ({ id: index + 1, name }));
/**
 * The defaults come before the spread, so a colour's own fields win: Yellow keeps blackFont true.
 * The first colour is also what createTeam falls back to.
 */
const COLORS = [
  { name: 'Red', hexCode: '#c62828' },
  { name: 'Blue', hexCode: '#1565c0' },
  { name: 'Yellow', hexCode: '#f9d835', blackFont: true },
  { name: 'Green', hexCode: '#2e7d32' },
].map((color): RankTeamColor => ({ blackFont: false, useImageBackground: false, backgroundImage: '', ...color }));

/** The fields that all sign-up forms of a league share. */
export function signUpForm(member: Member, league: League): SignUpVm {
  const asksEverything = REQUIREMENTS[league.id] === 'everything';
  const { networkId } = sportOf(league);
  // The student ID belongs to a school, so it comes from the membership at the league's own
  // school. Without one, the field starts empty.
  const studentId = member.memberships.find(membership => membership.networkId === networkId)?.studentId ?? '';
  const reminders = db.settings.find(member.id)?.notifications;
  return {
    waiver: {
      show: true,
      statement: '<b>Sports can hurt.</b> Read this before you play.',
      content: `<p>I play in ${league.name} at my own risk and follow the decisions of the officials.</p>`,
    },
    instructions: asksEverything ? '<p>Be at the court <b>ten minutes</b> before the game, with your ID card.</p>' : '',
    showDigitalSignature: asksEverything,
    waiverQuestions: asksEverything ? WAIVER_QUESTIONS : [],
    showEmail: asksEverything,
    sid: {
      show: asksEverything,
      label: 'Student ID',
      text: studentId,
      charType: 1,
      minNumChar: 5,
      maxNumChar: 5,
      scope: 'team',
      extraInfo: 'The five digits on your ID card.',
    },
    additionalInfo: { show: asksEverything, label: 'Nickname', text: '' },
    gameReminder: {
      allowGameReminder: reminders?.allowReminder ?? true,
      memberRemindDays: reminders?.reminderDays ?? 1,
    },
    phone: {
      show: asksEverything,
      value: member.cellPhone,
      carrierId: 1,
      carrierList: CARRIERS,
      allowSmsMessage: true,
    },
    enableCustomRegistrationQuestions: asksEverything,
    registrationQuestions: REGISTRATION_QUESTIONS,
  };
}

/**
 * Creating and joining name their inputs differently, so each maps them to this shape first.
 * Creating a team sends the registration answers as objects with an answer field, joining sends
 * plain strings.
 */
interface Answers {
  accepted: unknown;
  signature?: string | null;
  waiverAnswers?: string[];
  registrationAnswers?: string[];
  sid?: string;
}

/** The app checks the answers before it sends them, but the server can't rely on that. */
function checkAnswers(member: Member, league: League, { accepted, sid = '', ...answers }: Answers) {
  // There are three levels: 'nothing' stops here, a league without an entry needs only the
  // accepted waiver, and 'everything' goes on to signature, questions and student ID.
  if (REQUIREMENTS[league.id] === 'nothing') return;
  if (!accepted) throw new ApiError(CODES.REQUIRE_ACCEPT_TERM, 'Please accept the waiver.');
  if (REQUIREMENTS[league.id] !== 'everything') return;
  // Built from the questions, not from the answers, so a list that is missing or too short counts
  // as unanswered. With 'Mum' for the waiver and only 'For fun' for the registration, this is
  // ['Mum', 'For fun', undefined] and gets refused.
  const open = [
    ...WAIVER_QUESTIONS.map((_question, index) => answers.waiverAnswers?.[index]),
    ...REGISTRATION_QUESTIONS.map((_question, index) => answers.registrationAnswers?.[index]),
  ];
  if (!answers.signature) throw new ApiError(1, 'A signature is needed.');
  if (open.some(answer => !answer?.trim())) throw new ApiError(1, 'Please answer all questions.');
  checkStudentId(member, sportOf(league).networkId, sid);
}

export function createPlayer(
  team: Team,
  member: Member,
  fields: Pick<Player, 'isCaptain' | 'isConfirmed' | 'hasPaid' | 'jerseyNumber'>,
) {
  // Fixed by team and member: t1 and m1 give t1-m1 each time. A repeated join keeps the ID, which
  // the payment address and the fee check in the join route refer to.
  const id = `${team.id}-${member.id}`;
  // The member may have asked to join before. This player replaces that request.
  const request = playerOf(member.id, team.id);
  if (request) db.players.remove(request.id);
  // An open request leaves the free agent listing alone; accepting the request later deletes it.
  if (fields.isConfirmed) deleteFreeAgent(member.id, team);
  return db.players.add({ id, teamId: team.id, memberId: member.id, joinedOn: new Date(), ...fields });
}

/** A member who has joined a team is no longer a free agent in its league. */
export function deleteFreeAgent(memberId: string, { leagueId }: Team) {
  // Both member and league have to match. Listings in other leagues stay, and several in this
  // league all go.
  const listings = db.freeAgents.where(agent => agent.memberId === memberId && agent.leagueId === leagueId);
  for (const { id } of listings) db.freeAgents.remove(id);
}

/**
 * The checks run before the first record is written, so a failed one leaves neither team nor
 * player behind. The fee comes last, as a returned reply rather than an exception, because the
 * team has to stay.
 */
function createTeam(context: Context): CreatedTeam | RawReply {
  const { input, requireMember } = context;
  const member = requireMember();
  const league = db.leagues.get(input.leagueId);
  const verdict = checkCreateTeam(member, league, input.divisionId);
  if (!verdict.returnValue) throw new ApiError(verdict.code ?? 1, verdict.message ?? '');
  const name = String(input.teamName ?? '').trim();
  if (!name) throw new ApiError(1, 'The team needs a name.');
  requireQuiz(context, league);
  checkAnswers(member, league, {
    accepted: input.acceptTerms,
    signature: input.digitalSignatureBase64,
    waiverAnswers: input.waiverQuestionAnswerList,
    registrationAnswers: input.registrationAnswers?.map(({ answer }: { answer: string }) => answer),
    sid: input.sid,
  });

  // A team on the waitlist has no division yet and stores null. Otherwise an empty choice falls
  // back to the league's default division.
  const isWaiting = input.divisionId === WAITLIST_DEFAULT_ID;
  // A random ID won't repeat one that is in use, as an ID counted from the number of teams could
  // after a deletion.
  const team = db.teams.add({
    id: randomUUID(),
    leagueId: league.id,
    divisionId: isWaiting ? null : input.divisionId || league.defaultDivisionId,
    name,
    logo: initialsPicture(name),
    color: input.teamColor || input.teamColorRankList?.[0] || COLORS[0]!.hexCode,
    colorPattern: '',
    createdOn: new Date(),
    acceptsAllRequests: input.autoAcceptRequst === true,
    lookingForPlayers: input.lookForPlayers === true ? 2 : 1,
    rankedDivisionIds: input.divisionPreference,
  });
  const jerseyNumber = String(input.jerseyNumber ?? '');
  // The captain counts as paid, since the fee below hangs on the team's ID and not on the
  // player's.
  createPlayer(team, member, { isCaptain: true, isConfirmed: true, hasPaid: true, jerseyNumber });
  const redirectPageType = isWaiting ? 'TeamUnavailability' : '';
  if (!league.chargeTeam) return { teamId: team.id, redirectPageType };
  // Encoded with its ampersands, because the address before it is encoded too and both get decoded
  // in one go: '&teamId=x' travels as '%26teamId%3Dx'.
  const after = encodeURIComponent(`&redirectPageType=${redirectPageType}&teamId=${team.id}`);
  return refuse(
    CODES.REQUIRE_PAYMENT,
    'A fee is due.',
    createPaymentUrl(context, team.id, name, league.teamPaymentAmount) + after,
  );
}

const invitationTo = (teamId: string, memberId: string) =>
  db.invitations.where(invitation => invitation.teamId === teamId && invitation.memberId === memberId)[0];

/** A member who already plays for another team of the league joins this one as a nomad. */
export const isNomad = (member: Member, team: Team) =>
  db.players.all.some(
    player =>
      player.memberId === member.id &&
      player.isConfirmed &&
      player.teamId !== team.id &&
      db.teams.get(player.teamId).leagueId === team.leagueId,
  );

/** Returns true if players can join without the captain's approval. */
const acceptsAllRequests = (team: Team) => !!team.acceptsAllRequests || REQUIREMENTS[team.leagueId] === 'nothing';

/**
 * Shared by the open route and the invitation route, which do their own checks first. An
 * invitation spares the member the captain's approval, but not the quiz, the answers or the fee.
 */
function join(context: Context, team: Team, isInvited: boolean) {
  const { input, requireMember } = context;
  const member = requireMember();
  const { league } = hierarchyOf(team);
  requireQuiz(context, league);
  checkAnswers(member, league, {
    accepted: input.termsAccepted,
    signature: input.digitalSignatureBase64,
    waiverAnswers: input.waiverQuestionAnswers,
    registrationAnswers: input.registrationAnswers,
    sid: input.sid,
  });
  // The player is stored before the fee is paid, with hasPaid false. The join route needs this
  // record to let the member send the form again.
  const player = createPlayer(team, member, {
    isCaptain: false,
    isConfirmed: isInvited || acceptsAllRequests(team),
    hasPaid: !league.chargePlayer,
    jerseyNumber: String(input.jerseyNumber ?? ''),
  });
  if (league.chargePlayer)
    return refuse(
      CODES.REQUIRE_PAYMENT,
      'A fee is due.',
      createPaymentUrl(context, player.id, team.name, league.playerPaymentAmount),
    );
}

export const teamSignUp = [
  get('/me/views/createteam', (context): CreateTeamVm => {
    const { input, requireMember } = context;
    const member = requireMember();
    const league = db.leagues.get(input.league);
    requireQuiz(context, league);
    // Only for the waitlist does the form ask for a ranking of colours instead of a single one,
    // and for preferred divisions if isDivisionLevel is set too.
    const isWaiting = input.division === WAITLIST_DEFAULT_ID;
    const asksEverything = REQUIREMENTS[league.id] === 'everything';
    return {
      ...signUpForm(member, league),
      promptFor: 'Team Name',
      canEditTeamName: true,
      defaultTeamName: '',
      showJerseyNumber: asksEverything,
      showDivisionPreference: isWaiting && league.isDivisionLevel,
      divisionList: db.divisions
        .where(division => division.leagueId === league.id)
        .map(({ id, name }) => ({ id, objType: 'division', name, logo: '' })),
      showRankTeamColor: isWaiting,
      rankTeamColorList: COLORS,
      teamColors: {
        show: !isWaiting,
        teamColorList: COLORS.map(({ name, hexCode }) => ({ hexCode, nameText: name })),
      },
    };
  }),
  post('/v3/me/teams/create', createTeam),

  get('/v3/me/views/jointeam', context => {
    const member = context.requireMember();
    const team = db.teams.get(context.input.team);
    const { league, network } = hierarchyOf(team);
    requireQuiz(context, league);
    // Also finds an open request, so joinStatus can tell three cases apart: 3 for a confirmed
    // player, 2 for a request and 0 for neither.
    const place = playerOf(member.id, team.id);
    const invitation = invitationTo(team.id, member.id);
    return screenView<JoinTeamView>(context, {
      teamName: team.name,
      schoolId: network.id,
      isRequestView: !invitation,
      teamMemberId: invitation?.id ?? '',
      isJoiningAsNomad: isNomad(member, team),
      nomadPolicy: '<p>A nomad fills in where a team is short of players, and does not play in the playoffs.</p>',
      joinStatus: place ? (place.isConfirmed ? 3 : 2) : 0,
      joinTeamVm: {
        ...signUpForm(member, league),
        skipinput: REQUIREMENTS[league.id] === 'nothing',
        showRequestMessage: !invitation,
        showJerseyNumbers: REQUIREMENTS[league.id] === 'everything',
      },
    });
  }),
  post('/me/teams/:id/join', context => {
    const member = context.requireMember();
    const verdict = checkJoinTeam(member, context.params.id!);
    // The member can send the form again until the player's fee is paid. An unpaid team fee doesn't count, because a
    // captain who joined again would no longer be captain.
    const player = playerOf(member.id, context.params.id!);
    // The fee's item tells what it is for. A player t1-m1 who owes for t1-m1 may go on despite the
    // verdict, while a captain who owes for t1 may not.
    const isUnpaid = !!player && owedFee(player)?.item === player.id;
    if (!verdict.returnValue && !isUnpaid) throw new ApiError(verdict.code ?? 1, verdict.message ?? '');
    return join(context, db.teams.get(context.params.id), false);
  }),
  /** An invited member can join even if the league is closed to others. */
  post('/me/teaminvitations/:id/accept', context => {
    const invitation = db.invitations.get(context.params.id);
    if (invitation.memberId !== context.requireMember().id) throw new ApiError(1, 'This invitation is not yours.');
    const team = db.teams.get(invitation.teamId);
    // Takes the place of checkJoinTeam on this route. With maxPlayers 10, a roster of 9 lets one
    // more in and a roster of 10 doesn't.
    if (rosterOf(team.id).length >= hierarchyOf(team).league.maxPlayers) throw new ApiError(1, `${team.name} is full.`);
    const reply = join(context, team, true);
    // Removed only after join has returned. If join throws, for example over a missing signature,
    // the invitation is still there for another try.
    db.invitations.remove(invitation.id);
    return reply;
  }),
];
