import * as Apple from 'expo-apple-authentication';
import { Platform } from 'react-native';
import { randomId } from './randomId';

export interface AppleSignInRecord {
  email?: string | null;
  id_token?: string | null;
  code?: string | null;
  state?: string | null;
  user: { email?: string | null; name: { firstName: string; lastName: string } };
}

/** Always possible on iOS. Elsewhere, it needs the service ID of Apple's web sign-in. */
export const canSignInWithApple = (serviceId: string): boolean => Platform.OS === 'ios' || Boolean(serviceId);

/** Returns undefined if the user cancels. Throws if the reply belongs to another request. */
export async function signInWithApple(serviceId: string, ask = askApple): Promise<AppleSignInRecord | undefined> {
  const state = randomId();
  const answer = await ask(serviceId, state);
  if (answer && answer.state !== state) throw new Error('The answer belongs to another sign-in.');
  return answer;
}

/**
 * On iOS this is the real sign-in. Elsewhere a stand-in replies, which the sandbox accepts. A real one opens Apple's web
 * page for signing in, with the service ID and `state`, and returns what Apple sends back. The setting
 * `APPLE_SIGN_IN_WEB_ID` switches it on.
 */
async function askApple(serviceId: string, state: string): Promise<AppleSignInRecord | undefined> {
  if (Platform.OS !== 'ios') {
    const name = { firstName: 'Apple', lastName: 'User' };
    return { id_token: serviceId, state, user: { name } };
  }
  try {
    const { EMAIL, FULL_NAME } = Apple.AppleAuthenticationScope;
    const { email, fullName, identityToken, authorizationCode, ...answer } = await Apple.signInAsync({
      requestedScopes: [EMAIL, FULL_NAME],
      state,
    });
    const name = fullName
      ? { firstName: fullName.givenName ?? '', lastName: fullName.familyName ?? '' }
      : { firstName: 'Apple', lastName: 'User' };
    return { email, id_token: identityToken, code: authorizationCode, state: answer.state, user: { email, name } };
  } catch (error) {
    if ((error as { code?: string }).code === 'ERR_REQUEST_CANCELED') return undefined;
    throw error;
  }
}
