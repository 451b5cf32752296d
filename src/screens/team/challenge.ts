/** A user can answer a challenge, or cancel their own. */
export const ChallengeAction = { Answer: 1, Cancel: 2 } as const;
