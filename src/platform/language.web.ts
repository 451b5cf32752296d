/** The browser's first language, asked directly: the full account of its locale takes a while to put together. */
export const deviceLanguage = (): string | undefined => navigator.languages[0]?.split('-')[0];
