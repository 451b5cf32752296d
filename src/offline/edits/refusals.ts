/*
 * Stops an edit by throwing a `Refusal` with a translated message, so the checks must run before
 * the game is changed: nothing here undoes a change.
 */
import { type TextKey, t } from '@/i18n';
import { type GameEditScoreVm, mayEdit, type Side, sideOf } from '../gameRecord';

const TEXTS = 'screens.game.gameOfflineProcessor';

/** The reason why an edit isn't allowed. The message is shown to the user. */
export class Refusal extends Error {}

/**
 * Returning `never` lets callers use this after `??` or as a default value without widening the
 * type.
 */
export const refuse = (key: TextKey, values?: Record<string, string>): never => {
  throw new Refusal(t(key, values));
};
export const refuseInvalid = (para: string) => refuse(`${TEXTS}.invalidParameter`, { para });
const denied = (method: string) => refuse(`${TEXTS}.accessViolation`, { method });

export function requireAdmin({ isSportAdmin }: GameEditScoreVm, method: string): void {
  if (!isSportAdmin) denied(method);
}
export function requireEditor(game: GameEditScoreVm, method: string): void {
  if (!mayEdit(game)) denied(method);
}
export function requireClock({ enableMemberPlayedTime }: GameEditScoreVm): void {
  if (!enableMemberPlayedTime) refuse(`${TEXTS}.gameTimeNotEnabled`);
}
/**
 * Narrows an unchecked team ID to a side or throws, so callers can build names such as
 * `team1GameMembers` from it.
 */
export const requireSide = (game: GameEditScoreVm, teamId: unknown): Side =>
  sideOf(game, teamId) ?? refuseInvalid('Team Id');
