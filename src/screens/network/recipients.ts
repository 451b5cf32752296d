/** The types of recipients of a staff message. A `TEXT` recipient is only an address that the staff have typed. */
export const RecipientType = { MEMBER: 1, TEXT: 2, GROUP: 3, TEAM: 4 } as const;

/** Returns true if the recipient is a group or a team, whose members can be listed. */
export const isGroup = (type: number): boolean => type !== RecipientType.MEMBER && type !== RecipientType.TEXT;

/** A list of IDs, or a text with commas between them. */
export type MemberIds = string | (string | number)[];

export const excludedIds = (members: MemberIds = ''): string[] => [members].flat().join().split(',').filter(Boolean);
