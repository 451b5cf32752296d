import { isoDay } from '@/core/utils/dates';
import { isFilled } from '@/core/validators';
import { t, tEnglish } from '@/i18n';
import type { CompleteInfoVm } from './actions';

const TEXTS = 'screens.me.completeInfo';
const FIRST_YEAR = 1900;
/** The server's date for a missing birthday. */
const NO_DATE = '1900-01-01';

/** The details that the member can change. */
export interface MemberInfo {
  /** As the server has sent it, until the member chooses. */
  gender?: string | null;
  nonBinary: boolean;
  yearInSchool: string;
  gradYear: string;
  affiliationId: string;
  /** "YYYY-MM-DD", or empty. */
  dob: string;
  /** By the question's ID. */
  answers: Record<string, string>;
}

/** The stored choice. It is dropped if the school no longer offers it. */
const stillOffered = (choice = '', offered?: string[] | null) =>
  isAnswered(choice) && (!offered?.some(one => isAnswered(one)) || offered.includes(choice)) ? choice : '';

export function memberInfoOf(vm: CompleteInfoVm): MemberInfo {
  const birthday = isoDay(vm.birthdate);
  const affiliations = vm.affiliationList?.map(({ key }) => key);
  return {
    gender: vm.gender,
    nonBinary: vm.nonBinary ?? false,
    yearInSchool: vm.status ?? '',
    gradYear: String(vm.grad ?? ''),
    affiliationId: vm.enableAffiliation ? stillOffered(vm.affiliationId, affiliations) : (vm.affiliationId ?? ''),
    dob: birthday === NO_DATE ? '' : birthday,
    answers: Object.fromEntries([
      ...(vm.textQuestions ?? []).map(({ id, answer }) => [id, answer ?? '']),
      ...(vm.dropdownQuestions ?? []).map(({ id, selectedValue, options }) => [
        id,
        stillOffered(selectedValue, options),
      ]),
    ]),
  };
}

export const genderOf = ({ gender }: Pick<MemberInfo, 'gender'>) =>
  (['male', 'female'] as const).find(one => one === gender?.toLowerCase()) ?? null;

/** If a question has no answer yet, the server sends the English text for "Please Select". */
export const isAnswered = (answer?: string) =>
  isFilled(answer) && answer !== t(`${TEXTS}.select`) && answer !== tEnglish(`${TEXTS}.select`);

/** A line for each wrong or missing detail. */
export function problemsOf(vm: CompleteInfoVm, info: MemberInfo, today = new Date()): string[] {
  const open = (questions: { id: string; question: string }[] | null | undefined, text: string) =>
    (questions ?? []).filter(({ id }) => !isAnswered(info.answers[id])).map(({ question }) => `"${question}" ${text}`);
  const sexRow = vm.removeNonBinaryOption ? 'sex' : 'playAs';
  const genderRow = t(`${TEXTS}.${info.nonBinary ? 'nonBinaryInfo' : sexRow}`);
  const birthYear = Number(info.dob.slice(0, 4));
  const age = today.getFullYear() - birthYear;
  const problems = [
    ...(!vm.hideGender && !genderOf(info) ? [`"${genderRow}" ${t(`${TEXTS}.pleaseChooseAnAnswer`)}`] : []),
    ...(vm.enableAffiliation && vm.affiliationList?.length && !info.affiliationId
      ? [t(`${TEXTS}.pleaseSelectValidAffiliation`)]
      : []),
    ...open(vm.textQuestions, t(`${TEXTS}.pleaseInputAnAnswer`)),
    ...open(vm.dropdownQuestions, t(`${TEXTS}.pleaseChooseAnAnswer`)),
    ...(birthYear <= FIRST_YEAR ? [t(`${TEXTS}.pleaseChooseValidBirthday`)] : []),
  ];
  // If an age above 0 is the only problem, the form is sent, and the server decides.
  const isTooYoung = age <= 0 || (problems.length > 0 && age < (vm.minAge ?? 0));
  return isTooYoung ? [...problems, t(`${TEXTS}.tooYoung`)] : problems;
}

/** The details in the server's format. The server always needs a gender, even if the school hides that question. */
export function requestOf(vm: CompleteInfoVm, { answers, ...info }: MemberInfo, memberId?: string) {
  const { email, firstName, lastName, hideGender = false, removeNonBinaryOption = false } = vm;
  const questions = [...(vm.textQuestions ?? []), ...(vm.dropdownQuestions ?? [])];
  const [birthYear, , birthDate] = info.dob.split('-').map(Number);
  return {
    ...info,
    gender: genderOf(info) ?? 'female',
    memberId,
    email,
    firstName,
    lastName,
    hideGender,
    removeNonBinaryOption,
    birthYear,
    birthDate,
    ...(questions.length > 0 && { answers: questions.map(({ id }) => ({ id, answer: answers[id] ?? '' })) }),
  };
}
