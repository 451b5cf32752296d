jest.mock('@react-native-async-storage/async-storage', () =>
  require('@react-native-async-storage/async-storage/jest/async-storage-mock'),
);

// Icons are letters of a font. Tests must not find them as text, and a font that loads late would render components
// after their test has ended.
jest.mock('@/ui/kit/Icon', () => ({ Icon: () => null }));

// The phone's secure store, in memory.
jest.mock('expo-secure-store', () => {
  const values = new Map<string, string>();
  return {
    getItemAsync: async (key: string) => values.get(key) ?? null,
    setItemAsync: async (key: string, value: string) => void values.set(key, value),
    deleteItemAsync: async (key: string) => void values.delete(key),
  };
});

// `emojiPicture` needs the bundler's `require.context`, which Jest doesn't have.
jest.mock('@/images/emojiPicture', () => {
  const names = new Set(require('node:fs').readdirSync('public/emojione'));
  return { emojiPicture: (code: string) => (names.has(`${code}.png`) ? code : undefined) };
});

// Here dialogs open at once. The app's own `Modal` waits until other dialogs are closed.
jest.mock('@/ui/kit/Modal', () => ({ Modal: require('react-native').Modal }));

// Tests can open any page, so all texts are loaded from the start.
jest.mock('@/i18n/startTexts', () => ({
  startTexts: { en: require('@/i18n/en').en, zh: require('@/i18n/zh').zh },
}));
