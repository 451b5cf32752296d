import { t } from '@/i18n';

/** The HTTP client names what went wrong on the way in its own words. */
const TEXTS: Record<string, () => string> = {
  NETWORK_ERROR: () => t('components.frame.noConnection'),
  CONNECTION_ERROR: () => t('components.frame.noConnection'),
  TIMEOUT_ERROR: () => t('components.frame.timeout'),
  SERVER_ERROR: () => t('components.frame.serverError'),
};

/** What to tell a person about a failure: the server's message, or ours where no server answered. */
export const problemText = ({ message = '' }: { message?: string }) => TEXTS[message]?.() ?? message;
