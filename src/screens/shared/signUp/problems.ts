import { isSidValid } from '@/core/sidRequest';
import { isEmail, isFilled } from '@/core/validators';
import { t } from '@/i18n';
import { registrationQuestionsOf, type SignUpInputs, type SignUpVm } from './records';
import { SIGN_UP_TEXTS, type SignUpTable } from './texts';

const PHONE = /^\d{3}-?\d{3}-?\d{4}$/;

/** Adds the hyphens while the user types, but not while they delete. Of "(201) 555-1234", only the digits are used. */
export function formatPhone(text: string, before: string): string {
  if (/[^\d-]|--/.test(text)) {
    const digits = text.replace(/\D/g, '').replace(/^1(?=\d{10}$)/, '');
    return digits.replace(/^\d{3}/, '$&-').replace(/-\d{3}/, '$&-');
  }
  return text.length > before.length && (text.length === 3 || text.length === 7) ? `${text}-` : text;
}

/** Also checks how the digits are grouped, because numbers of other countries can have as many digits. */
const AMERICAN = /^\s*(?:\+1[\s.-]*|1[\s.-]+)?\(?(\d{3})\)?[\s.-]*(\d{3})[\s.-]*(\d{4})\s*$/;
/** Converts a stored American number to the form's format. Any other number stays unchanged. */
export const phoneOnFile = (phone: string): string => (PHONE.test(phone) ? phone : phone.replace(AMERICAN, '$1-$2-$3'));

/** Returns a line for each question without an answer: the question, then `text`. */
export const unanswered = (questions: string[], answers: string[], text: string) =>
  questions.filter((_question, index) => !isFilled(answers[index])).map(question => `"${question}" ${text}`);

/** Returns a message for everything that is missing on the page with the waiver. */
export function waiverProblems(vm: SignUpVm, inputs: SignUpInputs, table: SignUpTable): string[] {
  const open = unanswered(vm.waiverQuestions ?? [], inputs.waiverAnswers, t(SIGN_UP_TEXTS[table].notAnswered));
  return [
    ...(vm.waiver?.show && !inputs.acceptTerms ? [t(SIGN_UP_TEXTS[table].requireAcceptTerm)] : []),
    ...(vm.showDigitalSignature && !inputs.signature ? [t(SIGN_UP_TEXTS[table].leaveSignature)] : []),
    ...open,
  ];
}

function sidProblem({ sid }: SignUpVm, value: string, table: SignUpTable): string | false {
  const { charType, minNumChar, maxNumChar } = sid;
  const label = sid.label ?? '';
  if (!isFilled(value)) return `${t(SIGN_UP_TEXTS[table].pleaseEnter)} ${label}`;
  if (isSidValid(value, sid)) return false;
  const texts = SIGN_UP_TEXTS[table];
  const charTypeName = t(texts[charType === 1 ? 'numbers' : charType === 2 ? 'letters' : 'characters']);
  // The school has no rule for the length, so only the kind of characters is wrong.
  if (!minNumChar && !maxNumChar) return t(texts.mustBe, { label, maxNumChar: '', charTypeName }).replace('  ', ' ');
  const rule = !maxNumChar ? 'mustBeAtLeast' : minNumChar === maxNumChar ? 'mustBe' : 'mustBeBetween';
  return t(texts[rule], { label, minNumChar: minNumChar ?? 0, maxNumChar, charTypeName });
}

function emailProblem(email: string, table: SignUpTable): string | false {
  if (!isFilled(email)) return t(SIGN_UP_TEXTS[table].enterEmail);
  return !isEmail(email) && t(SIGN_UP_TEXTS[table].enterValidEmail);
}

function phoneProblem(phone: string, table: SignUpTable): string | false {
  if (!isFilled(phone)) return t(SIGN_UP_TEXTS[table].fillPhone);
  return !PHONE.test(phone) && t(SIGN_UP_TEXTS[table].validPhone);
}

/** Returns the problem with each of the member's own details. */
export const detailProblems = (vm: SignUpVm, inputs: SignUpInputs, table: SignUpTable) => ({
  sid: !!vm.sid.show && sidProblem(vm, inputs.sid, table),
  email: !!vm.showEmail && emailProblem(inputs.email, table),
  phone: vm.phone.show && phoneProblem(inputs.phone, table),
});

export const questionProblems = (vm: SignUpVm, inputs: SignUpInputs, table: SignUpTable) =>
  unanswered(
    registrationQuestionsOf(vm).map(({ questionsTitle }) => questionsTitle),
    inputs.registrationAnswers,
    t(SIGN_UP_TEXTS[table].notAnswered),
  );
