import type { TextKey } from '@/i18n';

/** The tables of the two forms share most names; the texts that each names its own way stand here. */
interface SignUpTexts {
  acceptTerms: TextKey;
  leaveSignature: TextKey;
  enterEmail: TextKey;
  fillPhone: TextKey;
  validPhone: TextKey;
  allowMessages: TextKey;
  /** When the reminder goes out, by the number of days before the game. */
  days: TextKey[];
}

const CREATE = 'screens.league.createTeam';
const JOIN = 'screens.team.joinTeam';

export const SIGN_UP_TEXTS = {
  [CREATE]: {
    acceptTerms: `${CREATE}.agreeToAllProvisions`,
    leaveSignature: `${CREATE}.plzLeaveDigitalSignatureBeforeYouSignIt`,
    enterEmail: `${CREATE}.enterEmail`,
    fillPhone: `${CREATE}.fillPhoneNumber`,
    validPhone: `${CREATE}.enterValidPhoneNuber`,
    allowMessages: `${CREATE}.allowUpdates`,
    days: [
      `${CREATE}.dayOfGame`,
      `${CREATE}.oneDayBeforeGame`,
      `${CREATE}.twoDaysBeforeGame`,
      `${CREATE}.threeDaysBeforeGame`,
      `${CREATE}.fourDaysBeforeGame`,
    ],
  },
  [JOIN]: {
    acceptTerms: `${JOIN}.leagueAgeToAccept`,
    leaveSignature: `${JOIN}.plzLeaveDigitalSignature`,
    enterEmail: `${JOIN}.pleaseEnterEmail`,
    fillPhone: `${JOIN}.pleaseEnterValidPhoneNumber`,
    validPhone: `${JOIN}.validPhoneNumber`,
    allowMessages: `${JOIN}.allowUpdateViaMessage`,
    days: [`${JOIN}.dayOfGame`, `${JOIN}.oneDay`, `${JOIN}.twoDays`, `${JOIN}.threeDays`, `${JOIN}.fourDays`],
  },
} satisfies Record<string, SignUpTexts>;

export type SignUpTable = keyof typeof SIGN_UP_TEXTS;
