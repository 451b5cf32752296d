import { useRef } from 'react';
import { Vibration } from 'react-native';
import { AppConfig } from '@/core/AppConfig';
import { ToastHelper } from '@/core/ToastHelper';
import { t } from '@/i18n';
import { CameraReader } from './CameraReader';
import { CARD_TEXTS, CardReader } from './CardReader';
import {
  isCardReadable,
  isCutOff,
  readMemberCode,
  type ScanCodeRule,
  type SwipeCardRule,
  studentIdInCode,
  studentIdOnCard,
} from './studentIdRules';

export const CheckInTypeOption = { MemberId: 0, StudentId: 1 } as const;

/** Whose code or card was read, by one of two kinds of ID. */
export interface ScannedId {
  entityId: string;
  checkInTypeOption: number;
}

export interface MemberReaderProps {
  reader: 'scan' | 'swipe';
  /** The school's rules. */
  rules: { scanCodeRule?: ScanCodeRule | null; swipeCardRule?: SwipeCardRule | null };
  tips: string;
  /** Says that there is no ID in what was read. */
  explain: (text: string) => string;
  /** Codes and cards are read. */
  isReady: boolean;
  /**
   * Says whether whoever came is served now. Nothing stands for something without an ID. A code may stay before the
   * camera: `readAgain` has it taken once more, after a pause.
   */
  onRead: (read?: ScannedId, readAgain?: () => void) => boolean;
  onReady: () => void;
  onStop: () => void;
}

const TOASTS = {
  scan: { duration: 3000 },
  swipe: { position: 'center' },
} as const;
/** How long a code has to be out of the camera's sight until it is taken again. */
const AWAY = 3000;
/** How long its owner has to read why it will be taken again. */
const PAUSE = 2000;

/** An empty ID is none: the server would find whoever has no student ID. */
const ownerOf = (studentId: string): ScannedId | undefined =>
  studentId.trim() ? { entityId: studentId, checkInTypeOption: CheckInTypeOption.StudentId } : undefined;

function readCode(code: string, rule?: ScanCodeRule | null): ScannedId | undefined {
  const { id } = readMemberCode(code);
  if (id) return { entityId: id, checkInTypeOption: CheckInTypeOption.MemberId };
  return ownerOf(rule ? studentIdInCode(code, rule) : '');
}

const readCard = (data: string, rule?: SwipeCardRule | null): ScannedId | undefined =>
  ownerOf(isCardReadable(data, rule) && !isCutOff(data) ? studentIdOnCard(data, rule) : '');

/** Why a code says nothing: who issued it, as support will ask. */
export function explainCode(code: string): string {
  const { buildFrom = '' } = readMemberCode(code);
  const why = `site base: ${AppConfig.SITE_BASE} and build from: ${buildFrom} are not matched, data read is ${code}`;
  return `${t('screens.fitness.scanCheckIn.QRCodeInvalid')} due to (${why})`;
}

/** Takes the codes or cards of whoever comes, and finds their IDs. */
export function MemberReader({ reader, rules, explain, onRead, onStop, ...props }: MemberReaderProps) {
  const isScan = reader === 'scan';
  /** The camera reports a code as long as it sees it: until when each counts as taken. */
  const taken = useRef(new Map<string, number>()).current;
  const take = (text: string) => {
    if (!text || !props.isReady) return;
    const isStillThere = isScan && Date.now() < (taken.get(text) ?? 0);
    const readAgain = isScan ? () => void setTimeout(() => taken.delete(text), PAUSE) : undefined;
    const read = isScan ? readCode(text, rules.scanCodeRule) : readCard(text, rules.swipeCardRule);
    if (!isStillThere && !onRead(read, readAgain)) return;
    taken.set(text, Date.now() + AWAY);
    if (isStillThere) return;
    if (isScan) Vibration.vibrate();
    const why = !isScan && isCutOff(text) ? t(`${CARD_TEXTS}.readFromMiddle`) : explain(text);
    if (!read) ToastHelper.danger({ text: why, ...TOASTS[reader] });
  };
  if (isScan) return props.isReady && <CameraReader tips={props.tips} onRead={take} />;
  return <CardReader {...props} onRead={take} onLost={onStop} />;
}
