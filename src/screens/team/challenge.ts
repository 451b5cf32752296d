/** What the user can do about a challenge that was sent: answer it, or cancel their own. */
export const ChallengeAction = { Answer: 1, Cancel: 2 } as const;
