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

/** The member whose code or card was read, by one of two kinds of ID. */
export interface ScannedId {
  entityId: string;
  checkInTypeOption: number;
}

export interface MemberReaderProps {
  reader: 'scan' | 'swipe';
  /** The school's rules for finding the student ID. */
  rules: { scanCodeRule?: ScanCodeRule | null; swipeCardRule?: SwipeCardRule | null };
  tips: string;
  /** Returns the message for a code or card without an ID. */
  explain: (text: string) => string;
  /** If false, codes and cards are ignored. */
  isReady: boolean;
  /**
   * Returns false if somebody else is being served, so that a code that stays in front of the camera is tried again.
   * `read` is undefined if the code or card has no ID. After a check-in has failed, call `allowReadingAgain`: the same
   * code can then be read again after a pause.
   */
  onRead: (read?: ScannedId, allowReadingAgain?: () => void) => boolean;
  onReady: () => void;
  onStop: () => void;
}

const TOASTS = {
  scan: { duration: 3000 },
  swipe: { position: 'center' },
} as const;
/** How long a code must be out of the camera's sight before it is read again. */
const SAME_CODE_DELAY = 3000;
/** The time that a member gets to read the error before the same code is read again. */
const RETRY_DELAY = 2000;

/** An empty ID is ignored: the server would find a member without a student ID. */
const scannedStudentId = (studentId: string): ScannedId | undefined =>
  studentId.trim() ? { entityId: studentId, checkInTypeOption: CheckInTypeOption.StudentId } : undefined;

function readCode(code: string, rule?: ScanCodeRule | null): ScannedId | undefined {
  const { id } = readMemberCode(code);
  if (id) return { entityId: id, checkInTypeOption: CheckInTypeOption.MemberId };
  return scannedStudentId(rule ? studentIdInCode(code, rule) : '');
}

const readCard = (data: string, rule?: SwipeCardRule | null): ScannedId | undefined =>
  scannedStudentId(isCardReadable(data, rule) && !isCutOff(data) ? studentIdOnCard(data, rule) : '');

/** Explains why a code was not accepted, and names the site that issued it, because support will ask for that. */
export function explainCode(code: string): string {
  const { buildFrom = '' } = readMemberCode(code);
  const why = `site base: ${AppConfig.SITE_BASE} and build from: ${buildFrom} are not matched, data read is ${code}`;
  return `${t('screens.fitness.scanCheckIn.QRCodeInvalid')} due to (${why})`;
}

/** Reads members' codes or cards, and finds the IDs in them. */
export function MemberReader({ reader, rules, explain, onRead, onStop, ...props }: MemberReaderProps) {
  const isScan = reader === 'scan';
  /** The time until which each code is ignored, because the camera reports a code as long as it sees it. */
  const ignoredUntil = useRef(new Map<string, number>()).current;
  const handleRead = (text: string) => {
    if (!text || !props.isReady) return;
    const isStillThere = isScan && Date.now() < (ignoredUntil.get(text) ?? 0);
    const allowReadingAgain = isScan ? () => void setTimeout(() => ignoredUntil.delete(text), RETRY_DELAY) : undefined;
    const read = isScan ? readCode(text, rules.scanCodeRule) : readCard(text, rules.swipeCardRule);
    if (!isStillThere && !onRead(read, allowReadingAgain)) return;
    ignoredUntil.set(text, Date.now() + SAME_CODE_DELAY);
    if (isStillThere) return;
    if (isScan) Vibration.vibrate();
    const why = !isScan && isCutOff(text) ? t(`${CARD_TEXTS}.readFromMiddle`) : explain(text);
    if (!read) ToastHelper.danger({ text: why, ...TOASTS[reader] });
  };
  if (isScan) return props.isReady && <CameraReader tips={props.tips} onRead={handleRead} />;
  return <CardReader {...props} onRead={handleRead} onLost={onStop} />;
}
