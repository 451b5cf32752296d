import { t } from '@/i18n';
import { plainText } from '../utils/messageHtml';

/** The error of a failed call, with all fields from the server. `code` is one of `CODES`, or 1 if none fits. */
export interface ApiError {
  code: number;
  message: string;
  /** The server hasn't replied. It may have carried out the call all the same. */
  isUnreachable?: boolean;
  /** A gateway has reported that the server doesn't reply. */
  isGateway?: boolean;
  /** The token has expired, and couldn't be refreshed because the server was unreachable. */
  hasExpired?: boolean;
  /** The server has replied, but the app can't read the reply. */
  isUnexpected?: boolean;
  /** False if the API itself has refused the call. */
  isDone?: boolean;
  [field: string]: any;
}

/** The code for an unreachable server. Servers also send it if they have no better code. */
const NO_CODE = 1;
/** Whether the server has refused the call. If it has failed or hasn't replied, this is false. */
export const isRefusal = (error?: { code?: number; isDone?: boolean } | null): boolean =>
  error?.isDone === false || (error?.code ?? NO_CODE) !== NO_CODE;

/** The server has replied, but the app can't read the reply. */
export const unexpectedReply = (): ApiError => ({
  code: 1,
  message: t('components.frame.unexpectedReply'),
  isUnexpected: true,
});

/** The app can't read the reply to a change. But the server has replied, so the change is saved. */
export const savedButUnreadable = (): ApiError => ({ code: 1, message: t('components.frame.savedUnseen') });

/**
 * Wraps `onFailure` for a request that comes before a change is sent. If the app can't read the reply to that request,
 * the user must not be told that the change is saved. So this removes `isUnexpected`, which would lead to that message.
 */
export const notSaved =
  (onFailure: (error: ApiError) => void) =>
  ({ isUnexpected: _, ...error }: ApiError): void =>
    onFailure(error);

/** The messages for the problems that `sendRequest` reports. */
const PROBLEMS: Record<string, () => string> = {
  NETWORK_ERROR: () => t('components.frame.noConnection'),
  TIMEOUT_ERROR: () => t('components.frame.timeout'),
  SERVER_ERROR: () => t('components.frame.serverError'),
  GATEWAY_ERROR: () => t('components.frame.serverError'),
};

/** The message for the user, if the server has sent none. */
export const problemText = (problem?: string | null): string =>
  (PROBLEMS[problem ?? ''] ?? (() => t('components.frame.refused')))();

/**
 * The error's message as plain text, because the server may send markup. Use this wherever you show the server's
 * message. `ToastHelper.danger` does it by itself.
 */
export const messageOf = (error?: { message?: string } | null): string => plainText(error?.message) || problemText();
