import { DETAIL_NAMES, type RuleDetails, RuleEndType, RuleStartType, studentIdOnCard } from '@/checkin/studentIdRules';

export type RuleName = 'swipeCardRule' | 'scanCodeRule';

/** A rule as the server stores it. The names of its fields begin with the rule's name, as in `scanCodeRuleType`. */
export type RuleRecord = Record<string, any>;

/** The rule that the user is editing, and the sample to try it on. */
export interface Draft {
  startType: number;
  endType: number;
  details: RuleDetails;
  isFromEnd: boolean;
  /** The rule reads a single track of the card. */
  isByTrack: boolean;
  track: number;
  sample: string;
}

const numberOf = (value: unknown) => Number.parseInt(String(value ?? ''), 10) || 0;

export function draftOf(name: RuleName, rule?: RuleRecord | null): Draft {
  const details: RuleDetails = rule?.[`${name}Details`] ?? {};
  const track = numberOf(details.fromTrack);
  const isByTrack = track >= 1 && track <= 3;
  return {
    startType: numberOf(rule?.[`${name}Type`]),
    endType: numberOf(rule?.[`${name}EndType`]),
    details,
    isFromEnd: numberOf(details.fromEnd) === 1,
    isByTrack,
    track: isByTrack ? track : 1,
    sample: '',
  };
}

const namesOf = ({ isByTrack }: Draft) => DETAIL_NAMES[isByTrack ? 'track' : 'whole'];

const lengthField = (draft: Draft) =>
  namesOf(draft)[draft.startType === RuleStartType.ByChar ? 'fromCharLength' : 'length'];

/** Returns the field that says where the ID begins. With `AnySpecialChar` there is none. */
export function startField(draft: Draft): keyof RuleDetails | undefined {
  if (draft.startType === RuleStartType.ByPosition) return namesOf(draft).start;
  if (draft.startType === RuleStartType.ByChar) return namesOf(draft).theChar;
}

export function endField(draft: Draft): keyof RuleDetails | undefined {
  if (draft.endType === RuleEndType.ByLength) return lengthField(draft);
  if (draft.endType === RuleEndType.ByChar) return namesOf(draft).endOnChar;
}

export const canReadFromEnd = ({ startType, endType }: Draft) =>
  endType === RuleEndType.ByLength && startType !== RuleStartType.AnySpecialChar;

/** Describes the selected part of a text by its position, its length, and the characters around it. */
export function detailsOfSelection(draft: Draft, text: string, from: number, to: number): RuleDetails {
  const names = namesOf(draft);
  const start = canReadFromEnd(draft) && draft.isFromEnd ? text.length - from : from;
  return {
    ...draft.details,
    [names.start]: String(start),
    [names.theChar]: text.charAt(from - 1),
    [names.endOnChar]: text.charAt(to),
    [lengthField(draft)]: String(to - from),
  };
}

const switches = ({ isFromEnd, isByTrack, track }: Draft) => ({
  fromEnd: isFromEnd ? '1' : '0',
  fromTrack: isByTrack ? String(track) : '0',
});

/** Returns the student ID that the rule finds in the sample. */
export const resultOf = (draft: Draft) =>
  studentIdOnCard(draft.sample, {
    swipeCardRuleType: draft.startType,
    swipeCardRuleEndType: draft.endType,
    swipeCardRuleDetails: { ...draft.details, ...switches(draft) },
  });

/**
 * Returns the field because of which the rule can never find an ID, as the key of its label. If the rule can find one,
 * returns undefined.
 */
export function invalidField(draft: Draft): 'TheChar' | 'Length' | 'Start' | undefined {
  const { startType, endType, isFromEnd, details } = draft;
  const textIn = (field?: keyof RuleDetails) => String((field && details[field]) ?? '');
  const [start, end] = [textIn(startField(draft)), textIn(endField(draft))];
  if (startType === RuleStartType.ByChar && start.length !== 1) return 'TheChar';
  if (endType === RuleEndType.ByChar && end.length !== 1) return 'TheChar';
  if (endType !== RuleEndType.ByLength) return;
  if (numberOf(end) <= 0) return 'Length';
  // Counted from the end, the last character is number 1.
  if (startType === RuleStartType.ByPosition && isFromEnd && start === '0') return 'Start';
}

/** Returns the rule to save. Details that the chosen types don't use stay as they were saved. */
export function ruleOf(name: RuleName, saved: RuleRecord | null | undefined, draft: Draft): RuleRecord {
  const fields = [startField(draft), endField(draft)].filter(field => field !== undefined);
  const { fromEnd, fromTrack } = switches(draft);
  return {
    ...saved,
    [`${name}Type`]: draft.startType,
    [`${name}EndType`]: draft.endType,
    [`${name}Details`]: {
      ...saved?.[`${name}Details`],
      ...Object.fromEntries(fields.map(field => [field, String(draft.details[field] ?? '')])),
      fromEnd,
      // A scanned code has no tracks.
      ...(name === 'swipeCardRule' && { fromTrack }),
    },
  };
}

/** Returns the unchanged rule in the form in which it is saved. */
export const unchanged = (name: RuleName, rule?: RuleRecord | null) => ruleOf(name, rule, draftOf(name, rule));
