import { t } from '@/i18n';

const MONTHS = ['jan', 'feb', 'mar', 'apr', 'may', 'jun', 'jul', 'aug', 'sep', 'oct', 'nov', 'dec'] as const;
const DAYS = ['sun', 'mon', 'tue', 'wed', 'thu', 'fri', 'sat'] as const;

/** In the app's language. The months begin with January, and the days with Sunday. */
export const monthNames = MONTHS.map(month => t(`screens.member.games.${month}`));
export const dayNames = DAYS.map(day => t(`screens.member.games.${day}`));
