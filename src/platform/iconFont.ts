import { type FontSource, useFonts } from 'expo-font';

export interface IconFamily {
  font: string;
  file: FontSource;
  /** The letter of each icon. */
  glyphs: Record<string, number>;
}

/** Whether the font can be drawn with. It loads with its first icon. */
export const useIconFont = ({ font, file }: IconFamily): boolean => useFonts({ [font]: file })[0];
