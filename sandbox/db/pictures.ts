const COLORS = ['19589b', '2e7d5b', 'b5452c', '6a4c93', 'c77d0a', '1f7a8c', '8c2f5b', '4a5a24', '37474f', '3f51b5'];

const colorOf = (text: string) =>
  COLORS[[...text].reduce((sum, letter) => sum + letter.charCodeAt(0), 0) % COLORS.length]!;

/** The path of a picture with a name's initials. `areas/pictures.ts` draws it. */
export function initialsPicture(name: string): string {
  const initials = name
    .split(/[^A-Za-z]+/)
    .filter(Boolean)
    .slice(0, 2)
    .map(word => word[0]!.toUpperCase())
    .join('');
  return `/Images/Initials/${colorOf(name)}/${initials || 'X'}.png`;
}

export const bannerPicture = (name: string) => `/Images/Banner/${colorOf(name)}.png`;
