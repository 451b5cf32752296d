import { type FontSource, useFonts } from 'expo-font';

export interface IconFamily {
  font: string;
  file: FontSource;
  /** The character code of each icon. */
  glyphs: Record<string, number>;
}

/** Returns true when the font is loaded. Loading begins when the font's first icon is rendered. */
export const useIconFont = ({ font, file }: IconFamily): boolean => useFonts({ [font]: file })[0];
