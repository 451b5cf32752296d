import { type ApiError, messageOf } from '../api/ApiError';
import type { ExecutedAction } from '../store/slice';
import { ToastHelper } from '../ToastHelper';

const show = (text: string) => ToastHelper.danger({ text, position: 'center' });

const errorText = (error: ApiError): string =>
  error.code || error.code === 0 ? `${error.message || messageOf()} (code: ${error.code})` : error.message;

/** The message alone, where its code would tell the reader nothing. */
export function displayMessage(error?: ApiError | null): void {
  if (error) show(error.message);
}

export function displayError(error?: ApiError | null): void {
  if (error) show(errorText(error));
}

/** The `error` handler of a tab's load. A tab that could not be loaded at all says so in its own place. */
export function displayTabError({ error, target }: ExecutedAction, { viewModels }: { viewModels: object }): void {
  if (target! in viewModels) displayError(error);
}

/** For failures that a report must be able to place: names the operation too. */
export function displayActionError(record?: ExecutedAction): void {
  if (record?.error) show(`${errorText(record.error)} (action: ${record.type})`);
}
