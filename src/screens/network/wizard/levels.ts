/** The levels that the user chooses in the wizard, from the school down to the team. */
export const LEVELS = ['networkId', 'sportId', 'leagueId', 'divisionId', 'teamId'] as const;
export type Level = (typeof LEVELS)[number];
export type Choices = Record<Level, string>;

/** The value of a picker if nothing is chosen. An empty text is a choice: the league itself instead of a division. */
export const NONE = 'initVal';
