import { CODES } from './AppConstants';
import type { ApiError } from './api/ApiError';
import { endpoint, post } from './api/endpoint';
import { operation } from './store/slice';

/** The student-ID field of the join and sign-up forms, under the name that the school gives it. */
export interface SidSetting {
  show?: boolean;
  label?: string;
  /** The ID on file. */
  text?: string;
  /** 0 any characters, 1 digits, 2 letters. */
  charType?: number | null;
  minNumChar?: number | null;
  maxNumChar?: number | null;
  /** Goes back to the server as it came. */
  scope?: unknown;
}

const CHARACTERS: Record<number, RegExp> = { 1: /^[0-9]*$/, 2: /^[A-Za-z]*$/ };

/** Whether a typed ID has the characters and the length that the school's IDs have. */
export function isSidValid(value: string, { charType, minNumChar, maxNumChar }: SidSetting): boolean {
  const isLongEnough = value.length >= (minNumChar ?? 0) && (!maxNumChar || value.length <= maxNumChar);
  return isLongEnough && (CHARACTERS[charType ?? 0]?.test(value) ?? true);
}

/** The refusals that the student-ID dialog explains, in place of an error message. */
export const isSidRefusal = (error?: ApiError | null) =>
  [CODES.SID_IN_USE, CODES.SID_PENDING_REQUEST, CODES.SID_VERIFY_FAILED].some(code => code === error?.code);

const sendSidRequest = endpoint((networkId: string, scope: unknown, value: string) =>
  post('/me/sidrequests/send', { networkId, scope, value }),
);

/** What a form's slice keeps for the dialog. */
export const SID_STATE = { openSIDModal: false, sidModalData: null as ApiError | null };

/** The request to change a member's student ID, as the operation `sendSidRequest` of a form's slice. */
export const sidRequest = () =>
  operation(sendSidRequest, {
    done: (state: any) => ({ ...state, openSIDModal: false }),
  });

/** Opening and closing the dialog, for the handlers of a form's slice. */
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
