/** Gives the member's access token, or nothing when they cancelled. */
export interface FacebookSignIn {
  signIn(clientId: string): Promise<string | undefined>;
}

/** This build has no vendor kit: its client id serves as the token, which the demo server knows. */
export const facebookSignIn: FacebookSignIn = {
  async signIn(clientId) {
    return clientId;
  },
};
