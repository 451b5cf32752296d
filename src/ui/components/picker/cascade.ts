/** Pickers that depend on each other: the choice in one decides what the next one offers. */
export type Cascade = {
  /** The name of the field that holds the choice. */
  choice: string;
  /** The name of the field that holds the options. The first picker needs none. */
  list?: string;
}[];

/**
 * Stores a choice. The choices below it become `none`, and their lists are emptied, because they belong to the old
 * choice. The caller then loads the next list.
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
  // If the choice stays the same, the next list still fits.
  const outdated = choices[field] === value ? below.slice(1) : below;
  return {
    choices: { ...choices, [field]: value, ...Object.fromEntries(below.map(level => [level.choice, none])) },
    lists: Object.fromEntries(outdated.map(level => [level.list, []])),
  };
}
