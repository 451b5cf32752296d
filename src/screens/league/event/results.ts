import { type EventTeamResult, SportEventResultType } from './records';

const isEntered = (value: unknown) => value !== undefined && value !== null && value !== '' && value !== -1;
const timeOf = ({ hours, minutes, seconds }: EventTeamResult) => [hours, minutes, seconds];

/** Whether the result has everything that the event measures. */
export function isComplete(result: EventTeamResult | null | undefined, resultType?: number): boolean {
  const { score, position } = result ?? {};
  if (resultType === SportEventResultType.TIME) return timeOf(result ?? {}).every(isEntered);
  return isEntered(resultType === SportEventResultType.SCORE ? score : position);
}

/** Whether a time has some of its parts, but not all. */
export const isIncompleteTime = (result: EventTeamResult | null | undefined, resultType?: number): boolean =>
  resultType === SportEventResultType.TIME && timeOf(result ?? {}).some(isEntered) && !isComplete(result, resultType);
