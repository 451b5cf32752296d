/*
 * Builds, for each of five sign-up forms, the translation keys that the form's labels and messages
 * need, so that shared code can ask for a text by one name whichever form is open. sharedTexts
 * covers the names that four tables spell alike, and sessionTexts adds the rest for the two kinds
 * of session. The forms for creating and joining a team spread the shared part and write out what
 * differs, while the free agents' form writes out everything. All values are keys, not translated
 * text, so they still have to be looked up.
 */
import type { TextKey } from '@/i18n';

/**
 * The shared names come from the return type of sharedTexts. A name added there is therefore
 * required at once in the free agents' entry too, which doesn't call that function.
 */
interface SignUpTexts extends Record<keyof ReturnType<typeof sharedTexts>, TextKey> {
  /**
   * From here on the keys differ too much between the forms to be built from the table's name
   * alone. This one ends in "agreeToAllProvisions" when a team is created, but in
   * "leagueAgeToAccept" when one is joined.
   */
  acceptTerms: TextKey;
  instructions: TextKey;
  leaveSignature: TextKey;
  notAnswered: TextKey;
  enterEmail: TextKey;
  fillPhone: TextKey;
  validPhone: TextKey;
  allowMessages: TextKey;
  sendReminders: TextKey;
  /** The choices for when the reminder is sent. The index is the number of days before the game or session. */
  days: TextKey[];
}

/**
 * These constants are both the prefix of the keys and the property names in SIGN_UP_TEXTS. They
 * need their literal types: as plain strings they would turn SignUpTable into a general string.
 */
const CREATE = 'screens.league.createTeam';
const JOIN = 'screens.team.joinTeam';
/**
 * Can't be passed to sharedTexts, because many of its keys are spelled differently, for example
 * "Next" instead of "next".
 */
const FREE_AGENT = 'screens.league.joinFreeAgents';
type SessionTable = 'screens.fitness.registerSession' | 'screens.reservation.registerSession';

/** The texts that have the same names in most forms. */
const sharedTexts = (table: typeof CREATE | typeof JOIN | SessionTable) =>
  ({
    next: `${table}.next`,
    emailOnFile: `${table}.emailOnFile`,
    emailPlaceHolder: `${table}.emailPlaceHolder`,
    enterValidEmail: `${table}.enterValidEmail`,
    sidPlaceHolder: `${table}.sidPlaceHolder`,
    pleaseEnter: `${table}.pleaseEnter`,
    characters: `${table}.characters`,
    letters: `${table}.letters`,
    numbers: `${table}.numbers`,
    mustBe: `${table}.mustBe`,
    mustBeBetween: `${table}.mustBeBetween`,
    mustBeAtLeast: `${table}.mustBeAtLeast`,
    phoneNumber: `${table}.phoneNumber`,
    carrier: `${table}.carrier`,
    requireAcceptTerm: `${table}.requireAcceptTerm`,
    waiver: `${table}.waiver`,
    remindTime: `${table}.remindTime`,
  }) as const;
/**
 * Both session tables use the same key names, so only the prefix changes. For
 * 'screens.fitness.registerSession', days[2] is 'screens.fitness.registerSession.twoDays', the
 * choice for two days before the session.
 */
const sessionTexts = (table: SessionTable): SignUpTexts => ({
  ...sharedTexts(table),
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

/**
 * `satisfies` checks that each entry is complete but keeps the exact property names. A type
 * annotation with Record<string, SignUpTexts> would lose them, and SignUpTable with them.
 */
export const SIGN_UP_TEXTS = {
  [CREATE]: {
    ...sharedTexts(CREATE),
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
    ...sharedTexts(JOIN),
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
  [FREE_AGENT]: {
    // This form never shows some of the texts. They are the same as in the form for captains.
    remindTime: `${CREATE}.remindTime`,
    waiver: `${FREE_AGENT}.Waiver`,
    acceptTerms: `${FREE_AGENT}.CheckBox`,
    instructions: `${CREATE}.captainInstructions`,
    leaveSignature: `${CREATE}.plzLeaveDigitalSignatureBeforeYouSignIt`,
    notAnswered: `${CREATE}.questionNotAnswered`,
    sendReminders: `${CREATE}.sendGameReminders`,
    days: [],
    next: `${FREE_AGENT}.Next`,
    emailOnFile: `${FREE_AGENT}.EmailOnFile`,
    emailPlaceHolder: `${FREE_AGENT}.emailPlaceHolder`,
    enterValidEmail: `${FREE_AGENT}.PleaseEnterValidEmail`,
    sidPlaceHolder: `${FREE_AGENT}.sidPlaceHolder`,
    pleaseEnter: `${FREE_AGENT}.PleaseEnter`,
    characters: `${FREE_AGENT}.Characters`,
    letters: `${FREE_AGENT}.Letters`,
    numbers: `${FREE_AGENT}.Numbers`,
    mustBe: `${FREE_AGENT}.MustBe`,
    mustBeBetween: `${FREE_AGENT}.MustBeBetween`,
    mustBeAtLeast: `${FREE_AGENT}.mustBeAtLeast`,
    phoneNumber: `${FREE_AGENT}.PhoneNumber`,
    carrier: `${FREE_AGENT}.Carrier`,
    requireAcceptTerm: `${FREE_AGENT}.requireAcceptTerm`,
    enterEmail: `${FREE_AGENT}.PleaseEnterEmail`,
    fillPhone: `${FREE_AGENT}.FillPhoneNumber`,
    validPhone: `${FREE_AGENT}.ValidePhoneNumber`,
    allowMessages: `${FREE_AGENT}.AllowUpdatesMessage`,
  },
  'screens.fitness.registerSession': sessionTexts('screens.fitness.registerSession'),
  'screens.reservation.registerSession': sessionTexts('screens.reservation.registerSession'),
} satisfies Record<string, SignUpTexts>;

/**
 * Follows the object above, so a form that gets an entry there is accepted here without another
 * change.
 */
export type SignUpTable = keyof typeof SIGN_UP_TEXTS;
