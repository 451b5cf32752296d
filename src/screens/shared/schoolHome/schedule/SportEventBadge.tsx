import { t } from '@/i18n';
import { Badge, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import type { ScheduleTexts } from './GameRow';

const { brand, textGrey, badgeWarning, badgeInfo } = AppColors;
const OPEN = { text: 'open', badge: { success: true }, bar: brand.success } as const;

/** For each status number of a sport event: the badge, and the color of the bar beside the event. */
const STATUSES = [
  OPEN,
  { text: 'full', badge: { warning: true }, bar: badgeWarning },
  { text: 'upcoming', badge: { grey: true }, bar: textGrey },
  { text: 'register', badge: { success: true }, bar: brand.success },
  { text: 'closed', badge: { grey: true }, bar: textGrey },
  { text: 'noNeed', badge: { info: true }, bar: badgeInfo },
] as const;
const statusOf = (status: number) => STATUSES[status] ?? OPEN;

export const sportEventColor = (status: number): string => statusOf(status).bar;

interface SportEventBadgeProps {
  status: number;
  /** The key of the page's texts. */
  texts: ScheduleTexts | 'screens.member.games' | 'screens.member.teams' | 'screens.team.views.home';
}

export function SportEventBadge({ status, texts }: SportEventBadgeProps) {
  const { text, badge } = statusOf(status);
  return (
    <Badge xs center {...badge}>
      <Text>{t(`${texts}.${text}`)}</Text>
    </Badge>
  );
}
