/** On phones, the app's files are part of the installed app. */
export const storeAppFiles = () => {};
export const updateAppFiles = () => {};
