export interface FacebookSignIn {
  /** Returns the member's access token, or undefined if the member cancels. */
  signIn(clientId: string): Promise<string | undefined>;
}

/** This build has no vendor package. The client ID serves as the token, which the sandbox server accepts. */
export const facebookSignIn: FacebookSignIn = {
  async signIn(clientId) {
    return clientId;
  },
};
