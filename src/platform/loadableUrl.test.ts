import { Platform } from 'react-native';
import { loadableUrl } from './loadableUrl';

test('changes http to https in release builds and on https pages', () => {
  const address = 'http://a.test/logo.png?from=http://b.test';
  expect(loadableUrl(address)).toBe(address);
  jest.replaceProperty(globalThis as any, '__DEV__', false);
  expect(loadableUrl(address)).toBe('https://a.test/logo.png?from=http://b.test');
  jest.replaceProperty(Platform, 'OS', 'web');
  for (const protocol of ['http:', 'https:']) {
    Object.assign(window, { location: { protocol } });
    expect(loadableUrl('http://a.test')).toBe(`${protocol}//a.test`);
  }
});
