import type { MadnessBracketItem, MadnessListView } from '../../src/screens/madness/actions';
import type { MadnessBracket, MadnessBracketView, PickedGame } from '../../src/screens/madness/bracket/records';
import type {
  MadnessBracketDetail,
  MadnessDetailView,
  MadnessMemberStanding,
  RoundPoint,
} from '../../src/screens/madness/detail/actions';
import type { PrizeSettings } from '../../src/screens/madness/signUp/signUp';
import type { BracketGame, PlayoffBracket } from '../../src/screens/shared/bracket/records';
import { asDateTime, db, nameOf, networksOf, playoffGames, predictedTeams, teamFrom, winnerOf } from '../db';
import type { BracketChallenge, ChallengeEntry, Feeder, Member, Playoff } from '../db/records';
import { ApiError, type Context, post } from '../router';
import { screenView } from '../screenView';
import { bracketOf, seededTeam } from './playoffs';

/** The points for a correct pick, for each round of the winner bracket. */
const POINTS = [10, 20, 40, 80];

const playoffOf = (challenge: BracketChallenge) => db.playoffs.get(challenge.playoffId);
const startOf = (playoff: Playoff) => Math.min(...playoffGames(playoff).map(game => game.start.getTime()));
const hasStarted = (playoff: Playoff) => startOf(playoff) <= Date.now();

/** Teams that have lost a game whose loser doesn't play on. */
function eliminatedTeamIds(playoff: Playoff): string[] {
  const feeders = [...playoff.feeders.values()].flat();
  const goesOn = (id: number) => feeders.some(({ gameId, sends }) => gameId === id && sends === 'loser');
  return playoffGames(playoff)
    .map(({ id }) => (goesOn(id) ? '' : teamFrom({ gameId: id, sends: 'loser' })))
    .filter(Boolean);
}

/** Removes the picks of later games that the picked team can't reach any more. */
function removeImpossiblePicks(playoff: Playoff, entry: ChallengeEntry): void {
  for (const { id } of playoffGames(playoff)) {
    const pick = entry.picks.get(id);
    if (pick && !predictedTeams(playoff, entry.picks, id).includes(pick)) {
      entry.picks.delete(id);
      if (id === playoff.rounds.at(-1)!.gameIds[0]) entry.finalScore = undefined;
    }
  }
}

const progressOf = (playoff: Playoff, entry?: ChallengeEntry) =>
  entry ? entry.picks.size / playoffGames(playoff).length : 0;

function standingsOf(challenge: BracketChallenge, networkId?: string): MadnessMemberStanding[] {
  const playoff = playoffOf(challenge);
  const champion = playoff.rounds.at(-1)!.gameIds[0]!;
  const out = eliminatedTeamIds(playoff);
  const rows = [...challenge.entries]
    .map(([memberId, entry]) => ({ member: db.members.get(memberId), entry }))
    .filter(({ member }) => !networkId || networksOf(member).some(({ id }) => id === networkId))
    .map(({ member, entry }): Omit<MadnessMemberStanding, 'rank'> => {
      const points = playoff.rounds.map(
        ({ gameIds }, level) =>
          gameIds.filter(id => entry.picks.get(id) && entry.picks.get(id) === winnerOf(db.games.get(id))).length *
          POINTS[level]!,
      );
      const pick = entry.picks.get(champion);
      const name = db.teams.find(pick)?.name ?? '';
      return {
        memberId: member.id,
        memberName: nameOf(member),
        networkId: challenge.networkId,
        networkMadnessId: challenge.id,
        isUseAvatar: !member.photo,
        avatarName: member.firstName[0]! + member.lastName[0]!,
        memberPhoto: member.photo,
        champion: pick && out.includes(pick) ? `<strike>${name}</strike>` : name,
        totalPoints: points.reduce((sum, one) => sum + one, 0),
        predictProgress: progressOf(playoff, entry),
        ...Object.fromEntries(points.map((one, level) => [`round${level + 1}Points`, one])),
      };
    })
    .sort((one, other) => other.totalPoints - one.totalPoints);
  return rows.map(row => ({ ...row, rank: 1 + rows.filter(other => other.totalPoints > row.totalPoints).length }));
}

/** Each member's last answer about the sponsor's mails. The next sign-up form starts with it. */
const consents = new Map<string, { email: string; firstName: string; lastName: string } | null>();
function prizeFields(challenge: Pick<BracketChallenge, 'offersPrizes'>, member: Member): PrizeSettings {
  const consent = consents.get(member.id);
  return {
    enableAllowPellomarSendEmailOptInMadnessFeature: challenge.offersPrizes,
    memberAllowPellomarSendEmail: !!consent,
    memberPellomarSendEmail: consent?.email ?? '',
    memberPellomarFirstName: consent?.firstName ?? '',
    memberPellomarLastName: consent?.lastName ?? '',
  };
}

function challengeDetail(challenge: BracketChallenge, member: Member): MadnessBracketDetail {
  const playoff = playoffOf(challenge);
  const entry = challenge.entries.get(member.id);
  const ofSchool = standingsOf(challenge, challenge.networkId);
  const overall = standingsOf(challenge);
  const own = (rows: typeof overall) => rows.find(({ memberId }) => memberId === member.id) ?? null;
  const roundPoints = playoff.rounds.map(
    ({ name }, level): RoundPoint => ({ roundPoint: `${name}: ${POINTS[level]}` }),
  );
  return {
    madnessBracketsName: challenge.name,
    bannerType: challenge.isWomens ? 1 : 0,
    networkName: db.networks.get(challenge.networkId).name,
    memberId: member.id,
    networkMadnessBracketId: challenge.id,
    isSignedUp: !!entry,
    isGameStarted: hasStarted(playoff),
    bracketName: `${member.firstName}'s bracket`,
    predictProgress: progressOf(playoff, entry),
    roundCount: playoff.rounds.length,
    showDescription: true,
    description: `<p>${challenge.description}</p>`,
    currentMemberDetailVo: own(ofSchool),
    currentMemberOverallDetailVo: own(overall),
    curMemberName: entry?.bracketName ?? '',
    defaultMadnessBracketDetailRoundPointOutVoList: roundPoints,
    networkMadnessBracketDetailRoundPointOutVoList: roundPoints,
    networkMadnessBracketDetailMemberOutList: ofSchool,
    networkMadnessBracketDetailOverAllMemberOutList: overall,
    signedMemberCount: ofSchool.length,
    overallSignedMemberCount: overall.length,
    ...prizeFields(challenge, member),
  };
}

function memberBracket(context: Context, challenge: BracketChallenge, entrantId: string): MadnessBracket {
  const viewer = context.requireMember();
  const playoff = playoffOf(challenge);
  const entry = challenge.entries.get(entrantId);
  if (!entry) throw new ApiError(1, 'This member has no bracket here.');
  const bracket = bracketOf(playoff);
  const out = eliminatedTeamIds(playoff);
  const final = playoff.rounds.at(-1)!.gameIds[0];
  const { picks, finalScore } = entry;

  const verdict = (feeder: Feeder, pick: string) => {
    const team = teamFrom(feeder);
    if (!team) return pick && out.includes(pick) ? 'eliminated' : '';
    return team === pick ? 'correct' : 'incorrect';
  };
  const withPicks = (game: BracketGame): PickedGame => {
    const id = Number(game.id);
    const feeders = playoff.feeders.get(id);
    const teams = predictedTeams(playoff, picks, id);
    const [one, two] = teams.map(teamId => seededTeam(teamId, playoff));
    const [home, away] = (id === final && finalScore) || ['', ''];
    return {
      ...game,
      memberHasPredicted: picks.has(id),
      memberPredictWinnerId: picks.get(id) ?? '',
      memberPredictTeam1Id: teams[0],
      memberPredictTeam1Name: one!.name,
      memberPredictTeam1Seed: one!.seed,
      memberPredictTeam1Icon: one!.icon,
      memberPredictTeam2Id: teams[1],
      memberPredictTeam2Name: two!.name,
      memberPredictTeam2Seed: two!.seed,
      memberPredictTeam2Icon: two!.icon,
      memberPredictTeam1Result: home,
      memberPredictTeam2Result: away,
      memberPredictTeam2Score: away,
      selfPrediction1Class: feeders ? verdict(feeders[0], teams[0]) : '',
      selfPrediction2Class: feeders ? verdict(feeders[1], teams[1]) : '',
      isPreGamePrediction1Eliminated: !!feeders && out.includes(teams[0]),
      isPreGamePrediction2Eliminated: !!feeders && out.includes(teams[1]),
      isLastMatchup: id === final,
    };
  };
  const picked = (rounds: PlayoffBracket['winnerRoundGameList']) =>
    rounds?.map(round => ({ ...round, gameList: round.gameList?.map(withPicks) }));
  return {
    ...bracket,
    winnerRoundGameList: picked(bracket.winnerRoundGameList),
    loserRoundGameList: picked(bracket.loserRoundGameList),
    isEnableEditPredictions: !hasStarted(playoff),
    isViewOthers: entrantId !== viewer.id,
    isSchoolAdmin: context.isStaff(challenge.networkId),
    knockoutTeamIdList: out,
    memberBracketName: entry.bracketName,
    showedMemberId: entrantId,
    firstGameStartTime: asDateTime(new Date(startOf(playoff))),
    timeLeftMilliSeconds: Math.max(0, startOf(playoff) - Date.now()),
  };
}

/** The member's own entry. Throws if the playoff has begun. */
function requireOpenEntry({ requireMember, input }: Context) {
  const challenge = db.challenges.get(input.networkMadnessBracketId);
  const entry = challenge.entries.get(requireMember().id);
  const playoff = playoffOf(challenge);
  if (!entry) throw new ApiError(1, 'Please sign up first.');
  if (hasStarted(playoff)) throw new ApiError(1, 'The games have started: the picks stand.');
  return { challenge, entry, playoff };
}

function savePick(context: Context, finalScore?: [string, string]) {
  const { challenge, entry, playoff } = requireOpenEntry(context);
  const { gameId, winningTeamId } = context.input;
  const game = playoffGames(playoff).find(({ id }) => id === Number(gameId));
  if (!game) throw new ApiError(1, 'This game is not part of the playoff.');
  if (!winningTeamId || !predictedTeams(playoff, entry.picks, game.id).includes(winningTeamId)) {
    throw new ApiError(1, 'Please choose one of the two teams.');
  }
  entry.picks.set(game.id, winningTeamId);
  if (finalScore) entry.finalScore = finalScore;
  removeImpossiblePicks(playoff, entry);
  return memberBracket(context, challenge, context.requireMember().id);
}

/** Throws unless the entry is the caller's own, or the caller is on the school's staff. */
function requireEditableEntry(context: Context) {
  const { networkMadnessBracketId, memberId } = context.input;
  const challenge = db.challenges.get(networkMadnessBracketId);
  if (context.requireMember().id !== memberId) context.requireStaff(challenge.networkId);
  const entry = challenge.entries.get(memberId);
  if (!entry) throw new ApiError(1, 'This bracket was deleted.');
  return { challenge, entry };
}

export const challenges = [
  post('/v3/views/mobile/network/listmadness', context => {
    const member = context.requireMember();
    const network = db.networks.get(context.input.entityId);
    const listed = db.challenges.where(({ networkId }) => networkId === network.id);
    return screenView<MadnessListView>(context, {
      networkMadnessBrackets: {
        networkId: network.id,
        memberId: member.id,
        madnessBracketOutList: listed.map(
          (challenge): MadnessBracketItem => ({
            id: challenge.id,
            playoffId: challenge.playoffId,
            bracketName: challenge.name,
            description: challenge.description,
            bannerType: challenge.isWomens ? 1 : 0,
            memberHasSignUp: challenge.entries.has(member.id),
            allowMemberSignUp: !hasStarted(playoffOf(challenge)),
            memberDefaultBracketName: `${member.firstName}'s bracket`,
          }),
        ),
        ...prizeFields({ offersPrizes: listed.some(({ offersPrizes }) => offersPrizes) }, member),
      },
    });
  }),

  post('/v3/views/mobile/network/madnessdetail', context => {
    const challenge = db.challenges.get(context.input.madnessBracketId);
    return screenView<MadnessDetailView>(context, {
      networkMadnessBracketDetail: challengeDetail(challenge, context.requireMember()),
    });
  }),

  post('/v3/networks/signupmadness', ({ requireMember, input }) => {
    const member = requireMember();
    const challenge = db.challenges.get(input.madnessBracketId);
    if (hasStarted(playoffOf(challenge))) throw new ApiError(1, 'The games have started: nobody can join any more.');
    if (!input.bracketName) throw new ApiError(1, 'Your bracket needs a name.');
    if (!challenge.entries.has(member.id)) {
      challenge.entries.set(member.id, { bracketName: String(input.bracketName), picks: new Map() });
    }
    const { allowPellomarSendEmail, pellomarEmail, pellomarFirstName, pellomarLastName } = input;
    const consent = { email: pellomarEmail, firstName: pellomarFirstName, lastName: pellomarLastName };
    if (challenge.offersPrizes) consents.set(member.id, allowPellomarSendEmail ? consent : null);
    return challengeDetail(challenge, member);
  }),

  post('/v3/views/mobile/network/madnessbarcket', context => {
    const { networkMadnessBracketId, memberId } = context.input;
    const challenge = db.challenges.get(networkMadnessBracketId);
    return screenView<MadnessBracketView>(context, { madnessBracketVm: memberBracket(context, challenge, memberId) });
  }),

  post('/v3/networks/advancemadnessteam', context => savePick(context)),
  post('/v3/networks/setfinalscore', context => {
    const { homeScore, awayScore } = context.input;
    if (![homeScore, awayScore].every(score => Number.isInteger(Number(score)) && score !== '')) {
      throw new ApiError(1, 'Please enter both scores.');
    }
    return savePick(context, [String(homeScore), String(awayScore)]);
  }),

  post('/v3/networks/updatemembermadnessname', context => {
    const { newBracketName } = context.input;
    if (!newBracketName) throw new ApiError(1, 'Your bracket needs a name.');
    requireEditableEntry(context).entry.bracketName = String(newBracketName);
    return {};
  }),
  post('/v3/networks/deletemembermadnessbracket', context => {
    requireEditableEntry(context).challenge.entries.delete(context.input.memberId);
    return {};
  }),
];
