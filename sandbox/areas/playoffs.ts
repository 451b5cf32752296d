import dayjs from 'dayjs';
import { type Context, post } from '../router';
import { resultOf, school, surfaceNames } from '../school';
import type { Game, Playoff } from '../school/records';
import { screenView } from '../screenView';

export const seededTeam = (id: string, { seeds }: Playoff) => {
  const { name = '', logo = '' } = school.teams.find(id) ?? {};
  return { name, icon: logo, seed: id ? seeds.indexOf(id) + 1 : '' };
};

export const winnerOf = (game: Game): string =>
  [game.team1Id, game.team2Id].find(teamId => resultOf(game, teamId) === 1) ?? '';
const FINAL = 2;
const COMPLETED = 1;

function bracketGame(playoff: Playoff, game: Game, level: number, place: number) {
  const [one, two] = [seededTeam(game.team1Id, playoff), seededTeam(game.team2Id, playoff)];
  const { facilityName, surfaceName } = surfaceNames(game.surfaceId);
  return {
    id: game.id,
    vMatchId: `Match ${level + 1}-${place + 1}`,
    vLevel: level + 1,
    gameLevel: level + 1,
    gameSeqNum: place + 1,
    vStyle: '',
    team1Id: game.team1Id,
    team2Id: game.team2Id,
    team1Name: one.name,
    team2Name: two.name,
    team1Seed: one.seed,
    team2Seed: two.seed,
    team1Icon: one.icon,
    team2Icon: two.icon,
    team1Score: String(game.score1 ?? '-'),
    team2Score: String(game.score2 ?? '-'),
    team1Note: '',
    team2Note: '',
    winnerId: winnerOf(game),
    status: game.status === FINAL ? COMPLETED : 0,
    startDate: dayjs(game.start).format('YYYY-MM-DDTHH:mm:ss'),
    facility: { name: facilityName },
    surface: { name: surfaceName },
  };
}

export const bracketOf = (playoff: Playoff) => ({
  playoffsType: 0,
  numOfLevels: playoff.rounds.length,
  bracketSettings: 0,
  winnerRoundGameList: playoff.rounds.map((round, level) => ({
    key: `round${level + 1}`,
    roundName: round.name,
    vLevel: level + 1,
    gameList: round.gameIds.map((id, place) => bracketGame(playoff, school.games.get(id), level, place)),
  })),
  loserRoundGameList: [],
  thirdRoundGame: null,
});

export const playoffs = [
  post('/v3/views/mobile/playoffs/bracket/view', (context: Context) => {
    context.requireMember();
    return screenView(context, { bracketVm: bracketOf(school.playoffs.get(context.input.entityId)) });
  }),
];
