import { CODES } from './AppConstants';
import type { ApiError } from './api/ApiError';
import { endpoint, post } from './api/endpoint';
import { operation } from './store/slice';

/** The student-ID field of the join and sign-up forms. `label` is the school's own name for it. */
export interface SidSetting {
  show?: boolean;
  label?: string;
  /** The ID that the server has now. */
  text?: string;
  /** 0: any characters, 1: digits, 2: letters. */
  charType?: number | null;
  minNumChar?: number | null;
  maxNumChar?: number | null;
  /** Sent back to the server unchanged. */
  scope?: unknown;
}

const CHARACTERS: Record<number, RegExp> = { 1: /^[0-9]*$/, 2: /^[A-Za-z]*$/ };

/** Whether an entered ID has the characters and the length that the school requires. */
export function isSidValid(value: string, { charType, minNumChar, maxNumChar }: SidSetting): boolean {
  const isLongEnough = value.length >= (minNumChar ?? 0) && (!maxNumChar || value.length <= maxNumChar);
  return isLongEnough && (CHARACTERS[charType ?? 0]?.test(value) ?? true);
}

/** Whether the student-ID dialog explains this refusal, instead of an error message. */
export const isSidRefusal = (error?: ApiError | null) =>
  [CODES.SID_IN_USE, CODES.SID_PENDING_REQUEST, CODES.SID_VERIFY_FAILED].some(code => code === error?.code);

const sendSidRequest = endpoint((networkId: string, scope: unknown, value: string) =>
  post('/me/sidrequests/send', { networkId, scope, value }),
);

/** The dialog's part of a form's initial state. */
export const SID_STATE = { openSIDModal: false, sidModalData: null as ApiError | null };

/** Asks the server to change the member's student ID. Add it to a form's slice as the operation `sendSidRequest`. */
export const sidRequest = () =>
  operation(sendSidRequest, {
    done: (state: any) => ({ ...state, openSIDModal: false }),
  });

/** The `handlers` of a form's slice that open and close the dialog. */
export const sidHandlers = (prefix: string) => ({
  [`${prefix}.openSidModal`]: (state: any, { data }: { data: ApiError }) => ({
    ...state,
    openSIDModal: true,
    sidModalData: data,
  }),
  [`${prefix}.closeSidModal`]: (state: any) => ({ ...state, openSIDModal: false }),
});
export const openSIDModal = (prefix: string, data: ApiError) => ({ type: `${prefix}.openSidModal`, data });
export const closeSIDModal = (prefix: string) => ({ type: `${prefix}.closeSidModal` });
