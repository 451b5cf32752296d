import { Text as PlainText, type TextProps } from 'react-native';
import { themed } from './themed';

/** Ignores the system's text size, because the layouts have no room for larger texts. */
const FIXED: TextProps = { allowFontScaling: false };
const HEADING: TextProps = { ...FIXED, role: 'heading' };

export const Text = themed('text', PlainText, FIXED);
export const Label = themed('label', PlainText, FIXED);
export const Title = themed('title', PlainText, { ...HEADING, numberOfLines: 1 });
export const H1 = themed('h1', PlainText, HEADING);
export const H2 = themed('h2', PlainText, HEADING);
export const H3 = themed('h3', PlainText, HEADING);
