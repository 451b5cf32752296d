/** Whether the font can be drawn with. An installed app has its fonts with it. */
export const useFontReady = (_family: string): boolean => true;
