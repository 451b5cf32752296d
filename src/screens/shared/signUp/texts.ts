import type { TextKey } from '@/i18n';

/** The tables of the forms share most names; the texts that each names its own way stand here. */
interface SignUpTexts {
  acceptTerms: TextKey;
  instructions: TextKey;
  leaveSignature: TextKey;
  notAnswered: TextKey;
  enterEmail: TextKey;
  fillPhone: TextKey;
  validPhone: TextKey;
  allowMessages: TextKey;
  sendReminders: TextKey;
  /** When the reminder goes out, by the number of days before the game or session. */
  days: TextKey[];
}

const CREATE = 'screens.league.createTeam';
const JOIN = 'screens.team.joinTeam';

const ofSession = (table: 'screens.fitness.registerSession' | 'screens.reservation.registerSession'): SignUpTexts => ({
  acceptTerms: `${table}.acceptTermNote`,
  instructions: `${table}.participantInstructions`,
  leaveSignature: `${table}.plzLeaveDigitalSignature`,
  notAnswered: `${table}.questionAnswered`,
  enterEmail: `${table}.pleaseEnterEmail`,
  fillPhone: `${table}.pleaseEnterValidPhoneNumber`,
  validPhone: `${table}.validPhoneNumber`,
  allowMessages: `${table}.allowUpdateViaMessage`,
  sendReminders: `${table}.sendSessionReminders`,
  days: [`${table}.dayOfSession`, `${table}.oneDay`, `${table}.twoDays`, `${table}.threeDays`, `${table}.fourDays`],
});

export const SIGN_UP_TEXTS = {
  [CREATE]: {
    acceptTerms: `${CREATE}.agreeToAllProvisions`,
    instructions: `${CREATE}.captainInstructions`,
    leaveSignature: `${CREATE}.plzLeaveDigitalSignatureBeforeYouSignIt`,
    notAnswered: `${CREATE}.questionNotAnswered`,
    enterEmail: `${CREATE}.enterEmail`,
    fillPhone: `${CREATE}.fillPhoneNumber`,
    validPhone: `${CREATE}.enterValidPhoneNuber`,
    allowMessages: `${CREATE}.allowUpdates`,
    sendReminders: `${CREATE}.sendGameReminders`,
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
    instructions: `${JOIN}.captainInstructions`,
    leaveSignature: `${JOIN}.plzLeaveDigitalSignature`,
    notAnswered: `${JOIN}.questionNotAnswered`,
    enterEmail: `${JOIN}.pleaseEnterEmail`,
    fillPhone: `${JOIN}.pleaseEnterValidPhoneNumber`,
    validPhone: `${JOIN}.validPhoneNumber`,
    allowMessages: `${JOIN}.allowUpdateViaMessage`,
    sendReminders: `${JOIN}.sendGameReminders`,
    days: [`${JOIN}.dayOfGame`, `${JOIN}.oneDay`, `${JOIN}.twoDays`, `${JOIN}.threeDays`, `${JOIN}.fourDays`],
  },
  'screens.fitness.registerSession': ofSession('screens.fitness.registerSession'),
  'screens.reservation.registerSession': ofSession('screens.reservation.registerSession'),
} satisfies Record<string, SignUpTexts>;

export type SignUpTable = keyof typeof SIGN_UP_TEXTS;
