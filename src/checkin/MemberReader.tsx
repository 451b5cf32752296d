import { useEffect, useRef } from 'react';
import { Vibration } from 'react-native';
import { AppConfig } from '@/core/AppConfig';
import { ToastHelper } from '@/core/ToastHelper';
import { t } from '@/i18n';
import { CameraReader } from './CameraReader';
import { CardReader } from './CardReader';
import {
  isCardReadable,
  readMemberCode,
  type ScanCodeRule,
  type SwipeCardRule,
  studentIdInCode,
  studentIdOnCard,
} from './studentIdRules';

export const CheckInTypeOption = { MemberId: 0, StudentId: 1 } as const;

/** Whose code or card was read, by one of two kinds of ID. */
export interface Read {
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
  /** The next code or card can come. */
  isReady: boolean;
  /** Whoever came before is still being served. */
  isBusy: boolean;
  /** Nothing stands for something without an ID. */
  onRead: (read?: Read) => void;
  onReady: () => void;
  onStop: () => void;
}

const TOASTS = {
  scan: { duration: 3000 },
  swipe: { position: 'center', duration: 5000 },
} as const;

/** An empty ID is none: the server would find whoever has no student ID. */
const ownerOf = (studentId: string): Read | undefined =>
  studentId.trim() ? { entityId: studentId, checkInTypeOption: CheckInTypeOption.StudentId } : undefined;

function readCode(code: string, rule?: ScanCodeRule | null): Read | undefined {
  const { id } = readMemberCode(code);
  if (id) return { entityId: id, checkInTypeOption: CheckInTypeOption.MemberId };
  return ownerOf(rule ? studentIdInCode(code, rule) : '');
}

const readCard = (data: string, rule?: SwipeCardRule | null): Read | undefined =>
  ownerOf(isCardReadable(data, rule) ? studentIdOnCard(data, rule) : '');

/** Why a code says nothing: who issued it, as support will ask. */
export function explainCode(code: string): string {
  const { buildFrom = '' } = readMemberCode(code);
  const why = `site base: ${AppConfig.SITE_BASE} and build from: ${buildFrom} are not matched, data read is ${code}`;
  return `${t('screens.fitness.scanCheckIn.QRCodeInvalid')} due to (${why})`;
}

/** Takes one code or card each time it is made ready, and finds the ID of its owner. */
export function MemberReader({ reader, rules, explain, onRead, onStop, ...props }: MemberReaderProps) {
  const { tips, isReady } = props;
  /** The camera reports a code more than once before it is gone. */
  const hasTaken = useRef(false);
  useEffect(() => {
    if (isReady) hasTaken.current = false;
  }, [isReady]);
  const take = (text: string) => {
    if (!text || !isReady || hasTaken.current) return;
    hasTaken.current = true;
    onStop();
    if (reader === 'scan') Vibration.vibrate();
    const read = reader === 'scan' ? readCode(text, rules.scanCodeRule) : readCard(text, rules.swipeCardRule);
    if (!read) ToastHelper.danger({ text: explain(text), ...TOASTS[reader] });
    onRead(read);
  };
  if (reader === 'scan') return isReady && <CameraReader tips={tips} onRead={take} />;
  return <CardReader {...props} onRead={take} onLost={onStop} />;
}
