import { actionTime, CHANGE_PERIOD } from '@/offline/edits/clock';
import { type GameEditScoreVm, type GameStatItem, parseCount } from '@/offline/gameRecord';

export const changedStat = (stat: GameStatItem, deltaValue: 1 | -1) => {
  const { statId, statName, statAcronym, addedPoints, statType, editorType, limitedVisibility, studentsNotEdit } = stat;
  const statValue = parseCount(stat.statValue) + deltaValue;
  const rights = { editorType, limitedVisibility, studentsNotEdit };
  return { statId, statValue, deltaValue, statName, statAcronym, addedPoints, statType, ...rights };
};

/** The entry in the game's history for a change of the period. */
export function periodActivity(game: GameEditScoreVm, newValue: number, oldValue: number) {
  const periodName = game.gamePeriods?.periodName ?? '';
  return {
    action: CHANGE_PERIOD,
    updateOn: actionTime(),
    updateBy: game.currentUserInfo?.id,
    data: {
      newValue,
      oldValue,
      deltaValue: 0,
      deltaScoreValue: 0,
      extraData: {},
      currentPeriod: game.gamePeriods?.periodDetails?.[oldValue]?.periodId ?? 0,
      actionType: CHANGE_PERIOD,
      updateByName: game.currentUserInfo?.name,
      changeTargetId: '',
      changeTargetName: periodName,
      changeTargetTeamId: '',
      changeTargetTeamName: '',
      changeTargetJerseyNumber: '',
      team1Score: Number(game.team1Score ?? 0),
      team2Score: Number(game.team2Score ?? 0),
      team1Name: game.team1Name,
      team2Name: game.team2Name,
      statName: '',
      statId: '',
      periodName,
    },
  };
}
