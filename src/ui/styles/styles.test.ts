/*
 * Pins colour changes, school-dependent styles, line heights and header and footer spacing to
 * exact values. The spacing cases pass plain device facts to the helper's constructor, so they do
 * not depend on the machine running them. The school colour case writes to the shared UserStyle
 * object after the style modules have loaded.
 */
import { UserStyle } from '@/core/UserStyle';
import { darken, darkenForWhiteText, lighten, lightenForDarkBackground } from '@/core/utils/colors';
import { lineHeight } from './AppFonts';
import { iphonexHelper } from './IPhoneXHelper';
import { AppColors, AppStyles, StyleHelper } from './index';

// Lightening scales rather than adds: grey 150 at 0.5 becomes 225, or E1, so black stays black and
// white stays at the upper limit.
test.each([
  ['#19589b', 0.2, '#1E6ABA'],
  ['#eea236', 0.2, '#F3BB6C'],
  ['rgb(97, 169, 220)', 0.5, '#E3F0F9'],
  ['rgb(150, 150, 150)', 0.5, '#E1E1E1'],
  ['#fff', 0.2, '#FFFFFF'],
  ['#000', 0.2, '#000000'],
])('lightens %s by %s to %s', (color, ratio, expected) => expect(lighten(color, ratio)).toBe(expected));

// A colour that is readable already comes back exactly as written, even '#111'; a changed one
// becomes six uppercase hex digits.
test.each([
  ['orange', '#ff8200', '#E67500', '#ff8200'],
  ['gold', '#ffcb05', '#B69000', '#ffcb05'],
  ['light blue', '#4b9cd3', '#4b9cd3', '#4b9cd3'],
  ['light green', '#2ecc71', '#25A35A', '#2ecc71'],
  ['maroon', '#8c1d2f', '#8c1d2f', '#EDABB5'],
  ['black', '#111', '#111', '#CCCCCC'],
  ['white', '#fff', '#8C8C8C', '#fff'],
])('changes %s only if it is not readable', (_name, color, underWhiteText, onDarkBackground) => {
  expect([darkenForWhiteText(color), lightenForDarkBackground(color)]).toEqual([underWhiteText, onDarkBackground]);
});

// The last two values are still the colour from load time, after the assignment.
test('updates colours with the school, except those that are read once', () => {
  expect(darken('#19589b', 0.2)).toBe('#14467C');
  UserStyle.primary = '#ff0000';
  expect([AppColors.brand.primary, AppStyles.smallAvatarBorder.backgroundColor]).toEqual(['#ff0000', '#ff0000']);
  expect(StyleHelper.userHeaderStyle.backgroundColor).toBe('#ff0000');
  expect([AppStyles.colorMain.color, AppColors.headingPrimary]).toEqual(['#19589b', '#19589b']);
});

// The height drops between sizes 20 and 21, so these two pin the boundary.
test('computes the line height for a text size', () => expect([14, 20, 21].map(lineHeight)).toEqual([18, 26, 23]));

const facts = { isIos: true, isPad: false, isTV: false, topInset: 47, bottomInset: 34 };
/**
 * The result order matches the expected columns below. A new helper for each call keeps the ad
 * flags of one row out of the next.
 */
const spacing = (device: typeof facts, hasAd = false) => {
  const helper = new iphonexHelper(device);
  helper.hasStickyAds = hasAd;
  helper.stickyAdsHasHeight = hasAd;
  return [
    helper.calcHeightForHeader(76),
    helper.calcHeightForHeader(160, 145),
    helper.calcPaddingForHeader(0),
    helper.calcPaddingForHeader(15, 15),
    helper.calcPaddingForHeader(10, 0),
    helper.calcPaddingForBottom(15),
    helper.calcHeightForBottom(50),
    helper.getHeightForFooter,
  ];
};

// Ads change only the header values, and only on iOS: 76 becomes 61, while the bottom stays 84.
// The older iPhone keeps bottomInset 34 yet gets 50, so the top inset decides.
test.each([
  ['a notch phone', facts, false, [88, 177, 32, 47, 32, 34, 84, 34]],
  ['a notch phone under an ad', facts, true, [61, 145, 0, 0, 0, 34, 84, 34]],
  ['an older iPhone', { ...facts, topInset: 20 }, false, [76, 160, 0, 15, 10, 15, 50, 5]],
  ['a tablet under an ad', { ...facts, isPad: true }, true, [61, 145, 0, 0, 0, 15, 50, 5]],
  ['Android', { ...facts, isIos: false }, true, [76, 160, 0, 15, 10, 15, 50, 5]],
])('computes the spacing on %s', (_name, device, hasAd, expected) => expect(spacing(device, hasAd)).toEqual(expected));
