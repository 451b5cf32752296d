import { t } from '@/i18n';

/** What every failed server call gives: code 1 for transport failures, otherwise one of `CODES`, and the server's further fields. */
export interface ApiError {
  code: number;
  message: string;
  [field: string]: any;
}

/** The HTTP client names what went wrong on the way in its own words. */
const PROBLEMS: Record<string, () => string> = {
  NETWORK_ERROR: () => t('components.frame.noConnection'),
  TIMEOUT_ERROR: () => t('components.frame.timeout'),
  SERVER_ERROR: () => t('components.frame.serverError'),
};

/** What to tell a person where no server has said it. */
export const problemText = (problem?: string | null): string => PROBLEMS[problem ?? '']?.() ?? problem ?? '';
