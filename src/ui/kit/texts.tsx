import { Text as PlainText, type TextProps } from 'react-native';
import { dressed } from './dressed';

/** The layouts have no room for the system's larger texts. */
const FIXED: TextProps = { allowFontScaling: false };
const HEADING: TextProps = { ...FIXED, role: 'heading' };

export const Text = dressed('text', PlainText, FIXED);
export const Label = dressed('label', PlainText, FIXED);
export const Title = dressed('title', PlainText, { ...HEADING, numberOfLines: 1 });
export const H1 = dressed('h1', PlainText, HEADING);
export const H2 = dressed('h2', PlainText, HEADING);
export const H3 = dressed('h3', PlainText, HEADING);
