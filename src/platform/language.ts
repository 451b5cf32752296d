import { getLocales } from 'expo-localization';

/** The language that the device's owner prefers, such as "en". */
export const deviceLanguage = (): string | null | undefined => getLocales()[0]?.languageCode;
