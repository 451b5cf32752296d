/** What the wizard's pickers choose, from the school down to the team. */
export const LEVELS = ['networkId', 'sportId', 'leagueId', 'divisionId', 'teamId'] as const;
export type Level = (typeof LEVELS)[number];
export type Choices = Record<Level, string>;

/** The value of a picker's prompt. The empty text is a choice: the league itself, in place of a division. */
export const NONE = 'initVal';
