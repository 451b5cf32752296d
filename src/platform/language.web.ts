/** Reads the browser's first language directly, because `getLocales` of `expo-localization` is slow in browsers. */
export const deviceLanguage = (): string | undefined => navigator.languages[0]?.split('-')[0];
