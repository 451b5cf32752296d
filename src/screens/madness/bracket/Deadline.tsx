import dayjs from 'dayjs';
import { useEffect, useMemo, useState } from 'react';
import { t } from '@/i18n';
import { Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';

const TEXTS = 'screens.madness.bracket';

export function countdownText(milliseconds: number): string {
  if (milliseconds <= 0) return t(`${TEXTS}.Now`);
  const left = Math.floor(milliseconds / 1000);
  const [minutes, hours, days] = [Math.floor(left / 60), Math.floor(left / 3600), Math.floor(left / 86_400)];
  const unit = (value: number, name: 'Days' | 'Hours' | 'Mins' | 'Seconds') => `${value}${t(`${TEXTS}.${name}`)}`;
  return `${unit(days, 'Days')}${unit(hours % 24, 'Hours')}${unit(minutes % 60, 'Mins')} ${unit(left % 60, 'Seconds')}`;
}

interface DeadlineProps {
  firstGameStartTime: string;
  /** The time that was left when the server replied. */
  timeLeftMilliSeconds: number;
}

/** Shows until when picks can be changed. */
export function Deadline({ firstGameStartTime, timeLeftMilliSeconds }: DeadlineProps) {
  const end = useMemo(() => Date.now() + timeLeftMilliSeconds, [timeLeftMilliSeconds]);
  const [now, setNow] = useState(Date.now);
  useEffect(() => {
    const timer = setInterval(() => setNow(Date.now()), 1000);
    return () => clearInterval(timer);
  }, []);
  const start = dayjs(firstGameStartTime || null);
  // The platform writes 1900 for a game that has no date yet.
  if (!start.isValid() || start.year() <= 1900) return null;
  const date = start.format('MM/DD/YYYY [at] h:mmA');
  return (
    <Text center style={{ padding: 5, lineHeight: 20, color: AppColors.brand.warning }}>
      {`${t(`${TEXTS}.YouCanPredict`, { date })}\n${countdownText(end - now)}`}
    </Text>
  );
}
