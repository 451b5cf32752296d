/** What the viewer can do about a challenge that has been sent: answer it, or take back their own. */
export const ChallengeAction = { Answer: 1, Cancel: 2 } as const;
