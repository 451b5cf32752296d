import { pictureAddress } from './pictureAddress';

test('a release build asks for pictures by https', () => {
  const address = 'http://a.test/logo.png?from=http://b.test';
  expect(pictureAddress(address)).toBe(address);
  jest.replaceProperty(globalThis as any, '__DEV__', false);
  expect(pictureAddress(address)).toBe('https://a.test/logo.png?from=http://b.test');
});
