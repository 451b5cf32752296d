import { randomUUID } from 'node:crypto';
import { CODES, WAITLIST_DEFAULT_ID } from '../../src/core/AppConstants';
import type { RegistrationQuestion, SignUpVm } from '../../src/screens/shared/signUp/records';
import type { CreatedTeam, CreateTeamVm, RankTeamColor } from '../../src/screens/team/createTeam/actions';
import type { JoinTeamView } from '../../src/screens/team/joinTeam/actions';
import { ApiProblem, type Context, get, post, type RawReply, refuse } from '../router';
import { initialsPicture, placeOf, playerOf, rosterOf, school, sportOf } from '../school';
import type { League, Member, Player, Team } from '../school/records';
import { screenView } from '../screenView';
import { order } from './payments';
import { requireQuiz } from './quiz';
import { checkStudentId } from './studentIds';
import { mayCreateTeam, mayJoinTeam } from './wizard';

/** How much a league wants to know of its players; the others have them accept a waiver. */
const DEMANDS: Record<string, 'nothing' | 'everything'> = { l1: 'everything', l3: 'nothing', l6: 'everything' };

const WAIVER_QUESTIONS = ['Who should we call in an emergency?'];
const REGISTRATION_QUESTIONS: RegistrationQuestion[] = [
  { id: 'level', questionsTitle: 'How well do you play?', type: 1, options: 'For fun@Well@Very well' },
  { id: 'days', questionsTitle: 'On which evenings can you not play?', type: 0, options: '' },
];
export const CARRIERS = ['Northline', 'Meridian Mobile', 'Tellwave'].map((name, index) => ({ id: index + 1, name }));
const COLORS = [
  { name: 'Red', hexCode: '#c62828' },
  { name: 'Blue', hexCode: '#1565c0' },
  { name: 'Yellow', hexCode: '#f9d835', blackFont: true },
  { name: 'Green', hexCode: '#2e7d32' },
].map((color): RankTeamColor => ({ blackFont: false, useImageBackground: false, backgroundImage: '', ...color }));

/** What both forms ask for. */
export function signUpForm(member: Member, league: League): SignUpVm {
  const asksEverything = DEMANDS[league.id] === 'everything';
  const { networkId } = sportOf(league);
  const studentId = member.memberships.find(membership => membership.networkId === networkId)?.studentId ?? '';
  const reminders = school.settings.find(member.id)?.notifications;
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

interface Answers {
  accepted: unknown;
  signature?: string | null;
  waiverAnswers?: string[];
  registrationAnswers?: string[];
  sid?: string;
}

/** The app says what is missing before it sends; the server does not rely on it. */
function checkAnswers(member: Member, league: League, { accepted, sid = '', ...answers }: Answers) {
  if (DEMANDS[league.id] === 'nothing') return;
  if (!accepted) throw new ApiProblem(CODES.REQUIRE_ACCEPT_TERM, 'Please accept the waiver.');
  if (DEMANDS[league.id] !== 'everything') return;
  const open = [
    ...WAIVER_QUESTIONS.map((_question, index) => answers.waiverAnswers?.[index]),
    ...REGISTRATION_QUESTIONS.map((_question, index) => answers.registrationAnswers?.[index]),
  ];
  if (!answers.signature) throw new ApiProblem(1, 'A signature is needed.');
  if (open.some(answer => !answer?.trim())) throw new ApiProblem(1, 'Please answer all questions.');
  checkStudentId(member, sportOf(league).networkId, sid);
}

export function seat(
  team: Team,
  member: Member,
  own: Pick<Player, 'isCaptain' | 'isConfirmed' | 'hasPaid' | 'jerseyNumber'>,
) {
  const id = `${team.id}-${member.id}`;
  // Whoever is invited may have asked before.
  const request = playerOf(member.id, team.id);
  if (request) school.players.remove(request.id);
  if (own.isConfirmed) endSearch(member.id, team);
  return school.players.add({ id, teamId: team.id, memberId: member.id, joinedOn: new Date(), ...own });
}

/** Whoever has joined a team of a league is no free agent there any more. */
export function endSearch(memberId: string, { leagueId }: Team) {
  const listings = school.freeAgents.where(agent => agent.memberId === memberId && agent.leagueId === leagueId);
  for (const { id } of listings) school.freeAgents.remove(id);
}

function createTeam(context: Context): CreatedTeam | RawReply {
  const { input, requireMember } = context;
  const member = requireMember();
  const league = school.leagues.get(input.leagueId);
  const verdict = mayCreateTeam(member, league, input.divisionId);
  if (!verdict.returnValue) throw new ApiProblem(verdict.code ?? 1, verdict.message ?? '');
  const name = String(input.teamName ?? '').trim();
  if (!name) throw new ApiProblem(1, 'The team needs a name.');
  requireQuiz(context, league);
  checkAnswers(member, league, {
    accepted: input.acceptTerms,
    signature: input.digitalSignatureBase64,
    waiverAnswers: input.waiverQuestionAnswerList,
    registrationAnswers: input.registrationAnswers?.map(({ answer }: { answer: string }) => answer),
    sid: input.sid,
  });

  const isWaiting = input.divisionId === WAITLIST_DEFAULT_ID;
  const team = school.teams.add({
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
  seat(team, member, { isCaptain: true, isConfirmed: true, hasPaid: true, jerseyNumber });
  const redirectPageType = isWaiting ? 'TeamUnavailability' : '';
  if (!league.chargeTeam) return { teamId: team.id, redirectPageType };
  const after = encodeURIComponent(`&redirectPageType=${redirectPageType}&teamId=${team.id}`);
  return refuse(
    CODES.REQUIRE_PAYMENT,
    'A fee is due.',
    order(context, team.id, name, league.teamPaymentAmount) + after,
  );
}

const invitationTo = (teamId: string, memberId: string) =>
  school.invitations.where(invitation => invitation.teamId === teamId && invitation.memberId === memberId)[0];

/** A member who plays for another team of the league joins a further one as a nomad. */
export const isNomad = (member: Member, team: Team) =>
  school.players.all.some(
    player =>
      player.memberId === member.id &&
      player.isConfirmed &&
      player.teamId !== team.id &&
      school.teams.get(player.teamId).leagueId === team.leagueId,
  );

/** Nobody has to let a player in. */
const takesAnybody = (team: Team) => !!team.acceptsAllRequests || DEMANDS[team.leagueId] === 'nothing';

function join(context: Context, team: Team, isInvited: boolean) {
  const { input, requireMember } = context;
  const member = requireMember();
  const { league } = placeOf(team);
  requireQuiz(context, league);
  checkAnswers(member, league, {
    accepted: input.termsAccepted,
    signature: input.digitalSignatureBase64,
    waiverAnswers: input.waiverQuestionAnswers,
    registrationAnswers: input.registrationAnswers,
    sid: input.sid,
  });
  const player = seat(team, member, {
    isCaptain: false,
    isConfirmed: isInvited || takesAnybody(team),
    hasPaid: !league.chargePlayer,
    jerseyNumber: String(input.jerseyNumber ?? ''),
  });
  if (league.chargePlayer)
    return refuse(
      CODES.REQUIRE_PAYMENT,
      'A fee is due.',
      order(context, player.id, team.name, league.playerPaymentAmount),
    );
}

export const teamSignUp = [
  get('/me/views/createteam', (context): CreateTeamVm => {
    const { input, requireMember } = context;
    const member = requireMember();
    const league = school.leagues.get(input.league);
    requireQuiz(context, league);
    const isWaiting = input.division === WAITLIST_DEFAULT_ID;
    const asksEverything = DEMANDS[league.id] === 'everything';
    return {
      ...signUpForm(member, league),
      promptFor: 'Team Name',
      canEditTeamName: true,
      defaultTeamName: '',
      showJerseyNumber: asksEverything,
      showDivisionPreference: isWaiting && league.isDivisionLevel,
      divisionList: school.divisions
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
    const team = school.teams.get(context.input.team);
    const { league, network } = placeOf(team);
    requireQuiz(context, league);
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
        skipinput: DEMANDS[league.id] === 'nothing',
        showRequestMessage: !invitation,
        showJerseyNumbers: DEMANDS[league.id] === 'everything',
      },
    });
  }),
  post('/me/teams/:id/join', context => {
    const member = context.requireMember();
    const verdict = mayJoinTeam(member, context.params.id!);
    // A request that waits for its fee can still be changed.
    const isUnpaid = playerOf(member.id, context.params.id!)?.hasPaid === false;
    if (!verdict.returnValue && !isUnpaid) throw new ApiProblem(verdict.code ?? 1, verdict.message ?? '');
    return join(context, school.teams.get(context.params.id), false);
  }),
  /** Whom a team has invited may join it even when the league takes no others. */
  post('/me/teaminvitations/:id/accept', context => {
    const invitation = school.invitations.get(context.params.id);
    if (invitation.memberId !== context.requireMember().id) throw new ApiProblem(1, 'This invitation is not yours.');
    const team = school.teams.get(invitation.teamId);
    if (rosterOf(team.id).length >= placeOf(team).league.maxPlayers) throw new ApiProblem(1, `${team.name} is full.`);
    const reply = join(context, team, true);
    school.invitations.remove(invitation.id);
    return reply;
  }),
];
