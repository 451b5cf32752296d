import { t } from '@/i18n';
import { plainText } from '../utils/messageHtml';

/** What every failed server call gives: code 1 for transport failures, otherwise one of `CODES`, and the server's further fields. */
export interface ApiError {
  code: number;
  message: string;
  /** No server has answered: the call may have been carried out. */
  isUnreachable?: boolean;
  /** A gateway has said so in its place. */
  isGateway?: boolean;
  /** The sign-in has run out, and could not be renewed for now. */
  hasExpired?: boolean;
  [field: string]: any;
}

/** Stands for a server that was not reached; servers say it too where they have no code of their own. */
const NO_CODE = 1;
/** Whether the server has said no, rather than failed or not answered. */
export const isRefusal = (error?: { code?: number; isDone?: boolean } | null): boolean =>
  error?.isDone === false || (error?.code ?? NO_CODE) !== NO_CODE;

/** The server has answered, and the app can't make out what. */
export const unexpectedReply = (): ApiError => ({
  code: 1,
  message: t('components.frame.unexpectedReply'),
  isUnexpected: true,
});

/** The same where something was to be changed: the server has done so. */
export const savedButUnreadable = (): ApiError => ({ code: 1, message: t('components.frame.savedUnseen') });

/** For what is asked right before a change goes out: an answer that can't be read says that nothing was saved. */
export const notSaved =
  (onFailure: (error: ApiError) => void) =>
  ({ isUnexpected: _, ...error }: ApiError): void =>
    onFailure(error);

/** The HTTP client names what went wrong on the way in its own words. */
const PROBLEMS: Record<string, () => string> = {
  NETWORK_ERROR: () => t('components.frame.noConnection'),
  TIMEOUT_ERROR: () => t('components.frame.timeout'),
  SERVER_ERROR: () => t('components.frame.serverError'),
  GATEWAY_ERROR: () => t('components.frame.serverError'),
};

/** What to tell a person where no server has said it. */
export const problemText = (problem?: string | null): string =>
  (PROBLEMS[problem ?? ''] ?? (() => t('components.frame.refused')))();

/**
 * What a failure says to a person, as text alone, since a server may say it in markup: every message is shown through
 * this, or with words of its page's own. Red toasts do so by themselves.
 */
export const messageOf = (error?: { message?: string } | null): string => plainText(error?.message) || problemText();
