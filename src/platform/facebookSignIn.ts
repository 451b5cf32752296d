/**
 * The setting `FACEBOOK_CLIENT_ID` switches this sign-in on. The button stays hidden until the server says that no store
 * is reviewing the app.
 */
export interface FacebookSignIn {
  /**
   * Opens Facebook's own sign-in. Returns the member's access token, or undefined if the member cancels. The platform's
   * server checks the token.
   */
  signIn(clientId: string): Promise<string | undefined>;
}

/** Stands in for the vendor's package. Returns the client ID as the token, which the sandbox accepts. */
export const facebookSignIn: FacebookSignIn = {
  async signIn(clientId) {
    return clientId;
  },
};
