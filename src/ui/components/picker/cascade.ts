/** Pickers one under the other: what one has chosen decides what the next one offers. */
export type Cascade = {
  /** Where the choice is kept. */
  choice: string;
  /** Where the entries to choose from are kept, for all but the first. */
  list?: string;
}[];

/**
 * Takes a choice. The choices below it fall back to `none`, and their lists are emptied, since they belong to what
 * was chosen before; the caller then loads the next list.
 */
export function choose<Choices extends object>(
  cascade: Cascade,
  choices: Choices,
  field: keyof Choices & string,
  value: unknown,
  none: unknown = '',
): { choices: Choices; lists: Record<string, never[]> } {
  const at = cascade.findIndex(level => level.choice === field);
  const below = at < 0 ? [] : cascade.slice(at + 1);
  // The same choice again leaves the next list in place: it still fits.
  const outdated = choices[field] === value ? below.slice(1) : below;
  return {
    choices: { ...choices, [field]: value, ...Object.fromEntries(below.map(level => [level.choice, none])) },
    lists: Object.fromEntries(outdated.map(level => [level.list, []])),
  };
}
