/** Whom a message of the staff goes to. An entry of the second kind is its text alone. */
export const RecipientType = { MEMBER: 1, TEXT: 2, GROUP: 3, TEAM: 4 } as const;

/** Whether there are members behind an entry to look at. */
export const isGroup = (type: number): boolean => type !== RecipientType.MEMBER && type !== RecipientType.TEXT;

/** In a list or joined by commas. */
export type MemberIds = string | (string | number)[];

export const excludedIds = (members: MemberIds = ''): string[] => [members].flat().join().split(',').filter(Boolean);
