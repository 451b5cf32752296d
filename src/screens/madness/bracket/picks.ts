import type { TextStyle } from 'react-native';
import { AppColors } from '@/ui/styles';
import type { Slot } from '../../shared/bracket/GameBox';
import { PlayoffGameStatus } from '../../shared/bracket/records';
import {
  dependsOnEarlierGames,
  isPredicting,
  type MadnessBracket,
  type PickedGame,
  type PredictionClass,
} from './records';

export type Place = 1 | 2;

const VERDICT_COLORS: Partial<Record<PredictionClass, string>> = { correct: '#049c04', incorrect: '#cd0000' };
const STRUCK: TextStyle = { textDecorationLine: 'line-through' };

const verdictStyle = (verdict: PredictionClass = ''): TextStyle | undefined =>
  verdict === 'eliminated' ? STRUCK : VERDICT_COLORS[verdict] ? { color: VERDICT_COLORS[verdict] } : undefined;

/**
 * The team in one place of a game. While picks can be changed, and earlier games decide who plays, this is the team
 * that the member has picked.
 */
export function slotOf(vm: MadnessBracket, game: PickedGame, place: Place): Slot {
  const isOpen = isPredicting(vm);
  const isPick = isOpen && dependsOnEarlierGames(vm, game);
  const id = isPick ? game[`memberPredictTeam${place}Id`] : game[`team${place}Id`];
  const isChosen = !!id && id === game.memberPredictWinnerId;
  const score =
    isPick && game.isLastMatchup
      ? (game[`memberPredictTeam${place}Score`] ?? game[`memberPredictTeam${place}Result`])
      : game[`team${place}Score`];
  return {
    id,
    name: isPick ? game[`memberPredictTeam${place}Name`] : game[`team${place}Name`],
    seed: isPick ? game[`memberPredictTeam${place}Seed`] : game[`team${place}Seed`],
    icon: isPick ? game[`memberPredictTeam${place}Icon`] : game[`team${place}Icon`],
    note: game[`team${place}Note`],
    score: score ?? '',
    hasWon: !isPick && !!id && id === game.winnerId,
    nameStyle: isOpen
      ? isChosen && { fontWeight: '700', color: AppColors.textPrimary }
      : verdictStyle(game[`selfPrediction${place}Class`]),
  };
}

export interface Pick {
  name?: string;
  style: TextStyle[];
  /** The color of the line to the left of the pick. */
  color?: string;
}

/**
 * The member's pick for a place of a game, shown beside the real team. Undefined while the game itself shows the picks.
 */
export function pickOf(vm: MadnessBracket, game: PickedGame, place: Place): Pick | undefined {
  if (!dependsOnEarlierGames(vm, game) || isPredicting(vm)) return;
  const verdict = game[`selfPrediction${place}Class`];
  const isOut =
    game[`isPreGamePrediction${place}Eliminated`] ||
    vm.knockoutTeamIdList?.includes(game[`memberPredictTeam${place}Id`] ?? '');
  return {
    name: game[`memberPredictTeam${place}Name`],
    style: [verdictStyle(verdict), isOut && STRUCK].filter(style => !!style),
    color: VERDICT_COLORS[verdict || ''],
  };
}

/** The team that the member has picked as the champion. `isOut` is true if another team has won the final. */
export function championOf(vm: MadnessBracket): { name?: string; isOut: boolean } {
  const [final, ...others] = vm.winnerRoundGameList?.at(-1)?.gameList ?? [];
  const pick = final?.memberPredictWinnerId;
  if (!final?.isLastMatchup || others.length || !final.memberHasPredicted || !pick) return { isOut: false };
  const place = ([1, 2] as const).find(one => final[`memberPredictTeam${one}Id`] === pick);
  const isOver = !vm.isEnableEditPredictions && final.status === PlayoffGameStatus.COMPLETED;
  return { name: place && final[`memberPredictTeam${place}Name`], isOut: isOver && final.winnerId !== pick };
}

export const isScore = (text: string) => text.trim() !== '' && Number.isInteger(Number(text));

/** The ID of the team that wins the final with this score. If both scores are equal, the second team wins. */
export const winnerByScore = (vm: MadnessBracket, final: PickedGame, team1Score: string, team2Score: string) =>
  slotOf(vm, final, Number(team1Score) > Number(team2Score) ? 1 : 2).id ?? null;
