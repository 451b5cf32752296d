/** What the app may say before its pages have come: signing in, frames, failures and the prompts over every page. */
export const startTexts = {
  en: {
    signIn: () => require('./en/signIn').signIn,
    components: () => require('./en/components').components,
    app: () => require('./en/app').app,
  },
  zh: {
    signIn: () => require('./zh/signIn').signIn,
    components: () => require('./zh/components').components,
    app: () => require('./zh/app').app,
  },
};
