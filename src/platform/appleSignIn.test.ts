import { signInWithApple } from './appleSignIn';

jest.mock('expo-crypto', () => ({ getRandomBytes: require('node:crypto').randomBytes }));

const user = { name: { firstName: 'Ann', lastName: 'Lee' } };

test("accepts only Apple's reply to its own request", async () => {
  const answer = await signInWithApple('service', async (_service, state) => ({ state, user }));
  expect(answer?.user).toBe(user);
  await expect(signInWithApple('service', async () => ({ state: answer?.state, user }))).rejects.toThrow();
  await expect(signInWithApple('service', async () => ({ user }))).rejects.toThrow();
  expect(await signInWithApple('service', async () => undefined)).toBeUndefined();
});
