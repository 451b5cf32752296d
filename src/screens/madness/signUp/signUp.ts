import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import type { SliceState } from '@/core/store/slice';
import { ToastHelper } from '@/core/ToastHelper';
import { t } from '@/i18n';

/** What the sign-up dialog holds; the sponsor's part stays from one opening to the next. */
export interface SignUpForm {
  show: boolean;
  bracketName: string;
  /** False once a sign-up was tried without a name. */
  isValid: boolean;
  isTouched: boolean;
  /** The member takes part in the sponsor's prizes. */
  allowPellomarSendEmail: boolean;
  acceptTerms1: boolean;
  acceptTerms2: boolean;
  pellomarEmail: string;
  pellomarFirstName: string;
  pellomarLastName: string;
}

export const CLOSED_FORM = { show: false, bracketName: '', isValid: true, isTouched: false };
export const EMPTY_FORM: SignUpForm = {
  ...CLOSED_FORM,
  allowPellomarSendEmail: false,
  acceptTerms1: false,
  acceptTerms2: false,
  pellomarEmail: '',
  pellomarFirstName: '',
  pellomarLastName: '',
};

/** What the server says about the sponsor's prizes, in the list and on a challenge's page. */
export interface PrizeSettings {
  enableAllowPellomarSendEmailOptInMadnessFeature?: boolean;
  memberAllowPellomarSendEmail?: boolean;
  memberPellomarSendEmail?: string;
  memberPellomarFirstName?: string;
  memberPellomarLastName?: string;
}

/** The form with the answers that the server keeps; one that is open stays as it was filled in. */
export function withConsent<Form extends SignUpForm>(form: Form, settings: PrizeSettings = {}): Form {
  if (form.show) return form;
  return {
    ...form,
    allowPellomarSendEmail: !!settings.memberAllowPellomarSendEmail,
    pellomarEmail: settings.memberPellomarSendEmail ?? '',
    pellomarFirstName: settings.memberPellomarFirstName ?? '',
    pellomarLastName: settings.memberPellomarLastName ?? '',
  };
}

export type MadnessSignUpRequest = Partial<Omit<SignUpForm, 'show'>> & {
  madnessBracketId: string;
  networkId: string;
  playoffId: string;
  memberId: string;
};

export const signUp = <Reply>(vo: MadnessSignUpRequest, onSuccess: OnSuccess<Reply>, onFailure: OnFailure) =>
  ApiService.post('/v3/networks/signupmadness', vo, onSuccess, onFailure);

/** The list and the page of a challenge show the same dialog, each with texts of its own. */
export type SignUpTexts = 'screens.madness.default' | 'screens.madness.detail';

/** A sign-up that is under way is told by its own answer, which closes the dialog too. */
export const isSigningUp = ({ executedActions }: SliceState, page: SignUpTexts): boolean =>
  !!executedActions[`${page}.signUpAsync`]?.isExecuting;

function problemOf(form: SignUpForm, offersPrizes: boolean) {
  if (!form.bracketName) return 'Yourbracketnamecannotempty';
  if (!offersPrizes || !form.allowPellomarSendEmail) return;
  if (!form.acceptTerms1 || !form.acceptTerms2) return 'PleaseAcceptTerms';
  if (!form.pellomarFirstName) return 'PleaseEnterFirstName';
  if (!form.pellomarLastName) return 'PleaseEnterLastName';
  if (!form.pellomarEmail.includes('@')) return 'PleaseEnterEmail';
}

/** The form's part of the request; says what is missing where the form is not complete. */
export function answersOf(
  form: SignUpForm,
  { enableAllowPellomarSendEmailOptInMadnessFeature: offers }: PrizeSettings,
  texts: SignUpTexts,
) {
  const problem = problemOf(form, !!offers);
  if (problem) {
    ToastHelper.danger({ text: t(`${texts}.${problem}`), position: 'center' });
    return;
  }
  const { bracketName, pellomarEmail, pellomarFirstName, pellomarLastName } = form;
  if (!offers) {
    return {
      bracketName,
      allowPellomarSendEmail: false,
      pellomarEmail: '',
      pellomarFirstName: '',
      pellomarLastName: '',
    };
  }
  if (!form.allowPellomarSendEmail) return { bracketName, allowPellomarSendEmail: false };
  return { bracketName, allowPellomarSendEmail: true, pellomarEmail, pellomarFirstName, pellomarLastName };
}
