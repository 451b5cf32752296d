import { t } from '@/i18n';
import type { MessageHistoryFilters } from './actions';

const TEXTS = 'screens.network.messageHistoryDetail';

const COMMON = [
  ['Season', 'season'],
  ['Sport', 'sport'],
  ['League', 'league'],
  ['Division', 'division'],
  ['UserStatus', 'userStatus'],
  ['Gender', 'gender'],
  ['Classification', 'classification'],
  ['SuspendStatus', 'suspendStatus'],
] as const;
const OLD = [
  ['ApprovedTeams', 'approvedTeams'],
  ['UnapprovedTeams', 'unapprovedTeams'],
  ['PaidTeams', 'paidTeams'],
  ['UnpaidTeams', 'unpaidTeams'],
] as const;
const NEW = [
  ['ApprovedTeams', 'approvedTeams'],
  ['PaidTeams', 'paidTeams'],
  ['TeamsBelowMin', 'teamsBelowMinPlayerReq'],
  ['PaidPlayers', 'paidPlayer'],
  ['TeamInPlayoffs', 'teamsInPlayoffs'],
  ['GameDate', 'dateStr'],
  ['Forms', 'forms'],
  ['Quizzes', 'quizzes'],
  ['PlayerEligibility', 'playerEligibility'],
] as const;

/** The server's numbers for "not set", "no" and "yes". */
const ANSWERS = { '-1': 'NotSet', '0': 'False', '1': 'True' } as const;

function textOf(value: unknown): string {
  const answer = ANSWERS[String(value) as keyof typeof ANSWERS];
  return answer ? t(`${TEXTS}.${answer}`) : String(value ?? '');
}

/** Returns a row with a label and a value for each filter of a message. */
export function filterRows(filters: MessageHistoryFilters): { label: string; value: string }[] {
  const { isNewFormat, enableDate } = filters;
  const common = COMMON.map(([label, field]) => ({
    label: t(`${TEXTS}.${label}`),
    value: String(filters[field] ?? ''),
  }));
  if (!isNewFormat) {
    const rows = OLD.map(([label, field]) => ({ label: t(`${TEXTS}.${label}`), value: String(filters[field] ?? '') }));
    return [...common, ...rows];
  }
  const rows = NEW.filter(([, field]) => field !== 'dateStr' || String(enableDate) !== '-1');
  return [
    ...common,
    ...rows.map(([label, field]) => ({ label: t(`${TEXTS}.${label}`), value: textOf(filters[field]) })),
  ];
}
