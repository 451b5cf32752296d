import { processColor } from 'react-native';

type Channels = [red: number, green: number, blue: number];

function channelsOf(color: string): Channels {
  const value = Number(processColor(color) ?? 0);
  return [(value >> 16) & 255, (value >> 8) & 255, value & 255];
}

function toHsl([red, green, blue]: Channels): [hue: number, saturation: number, lightness: number] {
  const [r, g, b] = [red / 255, green / 255, blue / 255];
  const [max, min] = [Math.max(r, g, b), Math.min(r, g, b)];
  const lightness = (max + min) / 2;
  const range = max - min;
  if (!range) return [0, 0, lightness];
  const saturation = range / (lightness > 0.5 ? 2 - max - min : max + min);
  const sector = max === r ? (g - b) / range + (g < b ? 6 : 0) : max === g ? (b - r) / range + 2 : (r - g) / range + 4;
  return [sector / 6, saturation, lightness];
}

function toHex(hue: number, saturation: number, lightness: number): string {
  const light = Math.min(lightness, 1);
  const a = saturation * Math.min(light, 1 - light);
  const channel = (shift: number) => {
    const k = (shift + hue * 12) % 12;
    const value = Math.round(255 * (light - a * Math.max(-1, Math.min(k - 3, 9 - k, 1))));
    return Math.min(255, Math.max(0, value)).toString(16).padStart(2, '0').toUpperCase();
  };
  return `#${channel(0)}${channel(8)}${channel(4)}`;
}

function scaleLightness(color: string, factor: number): string {
  const [hue, saturation, lightness] = toHsl(channelsOf(color));
  return toHex(hue, saturation, lightness * factor);
}

/** Dark or white: the text color that is readable on a background of this color. */
export function readableTextColor(color: string): string {
  const [red, green, blue] = channelsOf(color);
  return red * 0.3 + green * 0.59 + blue * 0.11 > 150 ? '#222222' : '#ffffff';
}

/** The contrast between white and a color: 1 for white itself, 21 for black. */
function contrastOfWhite(color: string): number {
  const [red, green, blue] = channelsOf(color).map(channel => ((channel / 255 + 0.055) / 1.055) ** 2.4) as Channels;
  return 1.05 / (0.2126 * red + 0.7152 * green + 0.0722 * blue + 0.05);
}

/** The color, or the first darker shade on which white text is readable. An even darker orange would be brown. */
export function darkenForWhiteText(color: string): string {
  let shade = color;
  for (let ratio = 0.05; contrastOfWhite(shade) < 3; ratio += 0.05) shade = darken(color, ratio);
  return shade;
}

/** The color, or a light shade of it if it isn't readable on a dark background. */
export function lightenForDarkBackground(color: string): string {
  const [hue, saturation] = toHsl(channelsOf(color));
  return contrastOfWhite(color) > 4 ? toHex(hue, saturation, 0.8) : color;
}

/** Raise or lower the lightness of a color: a `ratio` of 0.1 changes it by a tenth. */
export const lighten = (color: string, ratio: number) => scaleLightness(color, 1 + ratio);
export const darken = (color: string, ratio: number) => scaleLightness(color, 1 - ratio);
