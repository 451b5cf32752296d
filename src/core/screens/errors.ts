import { type ApiError, messageOf } from '../api/ApiError';
import type { ExecutedAction } from '../store/slice';
import { ToastHelper } from '../ToastHelper';

const show = (text: string) => ToastHelper.danger({ text, position: 'center' });

const errorText = (error: ApiError): string =>
  error.code || error.code === 0 ? `${error.message || messageOf()} (code: ${error.code})` : error.message;

/** Shows the message without its code, for errors whose code would tell the user nothing. */
export function displayMessage(error?: ApiError | null): void {
  if (error) show(error.message);
}

export function displayError(error?: ApiError | null): void {
  if (error) show(errorText(error));
}

/** Shows the message, its code and the operation, so that we can find the cause when a user reports it. */
export function displayActionError(record?: ExecutedAction): void {
  if (record?.error) show(`${errorText(record.error)} (action: ${record.type})`);
}
