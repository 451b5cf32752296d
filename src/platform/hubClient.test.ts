import { readFileSync } from 'node:fs';
import { createContext, runInContext } from 'node:vm';

jest.mock('expo/config', () => ({ getConfig: () => ({ exp: {} }) }));
jest.mock('expo/metro-config', () => ({
  getDefaultConfig: () => ({ transformer: {}, resolver: { assetExts: [] }, serializer: { getPolyfills: () => [] } }),
}));

test('lets the hub client replace `window` on phones', () => {
  const [ownWindow] = require('../../metro.config').serializer.getPolyfills();
  const phone = createContext({ __DEV__: false });
  for (const file of [ownWindow, require.resolve('react-native/Libraries/Core/setUpGlobals')]) {
    runInContext(`(global => {${readFileSync(file, 'utf8')}})(globalThis)`, phone);
  }
  expect(runInContext('window = "page"; window', phone)).toBe('page');
});
