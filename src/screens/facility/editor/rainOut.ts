import dayjs, { type Dayjs } from 'dayjs';
import customParseFormat from 'dayjs/plugin/customParseFormat';
import { FACILITY_STATUS } from '@/core/AppConstants';
import { isoDay } from '@/core/utils/dates';
import { t } from '@/i18n';
import { isTime } from './halfHours';

dayjs.extend(customParseFormat);

/** The texts of the two editors. Both groups have the same keys. */
export type RainOutTexts = 'screens.facility.editFacility' | 'screens.facility.editSurface';

export const AUTO_OPEN_TYPE = { TOMORROW: 0, MANUALLY: 1, ON_DATE: 2 } as const;

/** When a facility or surface that is closed because of rain opens again, and who is notified. */
export interface RainOutRecord {
  /** A `FACILITY_STATUS`. */
  status: number;
  /** One of `AUTO_OPEN_TYPE`. */
  autoOpenType?: number;
  specificOpenDateTime?: { date?: string; time?: string } | null;
  showSendRainOutAlertPanel?: boolean;
  rainOutAlertNote?: string;
  /** The channels of the alert, each followed by a bar, for example "Email|Text|". */
  rainOutSendTo?: string | null;
}

export const isRainedOut = ({ status }: RainOutRecord) =>
  status === FACILITY_STATUS.PENDING || status === FACILITY_STATUS.CLOSED;

export const openingDay = ({ specificOpenDateTime }: RainOutRecord) => isoDay(specificOpenDateTime?.date);

/** Returns undefined if the day or the time hasn't been chosen yet. */
function openingOf(record: RainOutRecord): Dayjs | undefined {
  const [day, time] = [openingDay(record), record.specificOpenDateTime?.time];
  return day && time && isTime(time) ? dayjs(`${day} ${time}`, 'YYYY-MM-DD h:mma') : undefined;
}

/** Whether the opening has passed. An opening without a time passes at the end of its day. */
const hasPassed = (record: RainOutRecord) =>
  (openingOf(record) ?? dayjs(openingDay(record) || undefined).endOf('day')).isBefore(dayjs());

/** Returns the record with another opening day or time, or undefined if that moment has passed. */
export function withOpening<T extends RainOutRecord>(
  record: T,
  change: { date?: string; time?: string },
): T | undefined {
  const changed = { ...record, specificOpenDateTime: { ...record.specificOpenDateTime, ...change } };
  if (!hasPassed(changed)) return changed;
  // The time of the earlier opening may have passed on the new day. If so, clear it: the user can pick a later one.
  return change.date && change.time === undefined ? withOpening(record, { ...change, time: '' }) : undefined;
}

export const CHANNELS = [
  { token: 'Email', text: 'email', icon: 'envelope' },
  { token: 'Text', text: 'text', icon: 'file-text' },
  { token: 'PushNotification', text: 'pushNotification', icon: 'bullhorn' },
] as const;

type Channel = (typeof CHANNELS)[number]['token'];
const channelsOf = ({ rainOutSendTo }: RainOutRecord) => (rainOutSendTo ?? '').split('|').filter(Boolean);

export const isChannelChosen = (record: RainOutRecord, channel: Channel) =>
  channelsOf(record).some(name => name.toLowerCase() === channel.toLowerCase());

export function toggleChannel(record: RainOutRecord, channel: Channel): string {
  const others = channelsOf(record).filter(name => name.toLowerCase() !== channel.toLowerCase());
  const chosen = isChannelChosen(record, channel) ? others : [...others, channel];
  return chosen.map(name => `${name}|`).join('');
}

/** Why the record can't be saved, as messages for the user. */
export function rainOutProblems(record: RainOutRecord, texts: RainOutTexts): string[] {
  if (!isRainedOut(record)) return [];
  const hasAlert = !!record.rainOutAlertNote && channelsOf(record).length > 0;
  return [
    record.autoOpenType === AUTO_OPEN_TYPE.ON_DATE && !openingOf(record) && t(`${texts}.youShouldChooseDate`),
    record.autoOpenType === AUTO_OPEN_TYPE.ON_DATE && hasPassed(record) && t(`${texts}.invalidAutoOpenDate`),
    record.showSendRainOutAlertPanel && !hasAlert && t(`${texts}.invalidRainOutAlertSetting`),
  ].filter(problem => typeof problem === 'string');
}
