jest.mock('@react-native-async-storage/async-storage', () =>
  require('@react-native-async-storage/async-storage/jest/async-storage-mock'),
);

// The letters that icons are drawn with are no text, and their fonts would redraw a test that is over.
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

// The app's bundler makes the list of these pictures.
jest.mock('@/images/emojiPicture', () => {
  const names = new Set(require('node:fs').readdirSync('public/emojione'));
  return { emojiPicture: (code: string) => (names.has(`${code}.png`) ? code : undefined) };
});

// Windows open at once, whatever else is open.
jest.mock('@/ui/kit/Modal', () => ({ Modal: require('react-native').Modal }));

// Tests open any page, so all texts are there from the start.
jest.mock('@/i18n/startTexts', () => ({
  startTexts: { en: require('@/i18n/en').en, zh: require('@/i18n/zh').zh },
}));
