/** The texts of the first bundle: sign-in, page frames, errors and prompts. The others load with the other pages. */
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
