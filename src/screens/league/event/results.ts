import { type EventTeamResult, SportEventResultType } from './records';

const isEntered = (value: unknown) => value !== undefined && value !== null && value !== '' && value !== -1;
const timeOf = ({ hours, minutes, seconds }: EventTeamResult) => [hours, minutes, seconds];

/** Whether everything has been entered that the event measures. */
export function isComplete(result: EventTeamResult | null | undefined, resultType?: number): boolean {
  const { score, position } = result ?? {};
  if (resultType === SportEventResultType.TIME) return timeOf(result ?? {}).every(isEntered);
  return isEntered(resultType === SportEventResultType.SCORE ? score : position);
}

/** A time of which a part is missing; without any part it is none at all. */
export const isHalfTime = (result: EventTeamResult | null | undefined, resultType?: number): boolean =>
  resultType === SportEventResultType.TIME && timeOf(result ?? {}).some(isEntered) && !isComplete(result, resultType);
