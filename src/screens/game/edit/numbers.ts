/** What is left of a text that should be a number. */

const withoutLeadingZero = (text: string) => text.replace(/^0(?=\d)/, '');
export const wholeNumber = (text: string) => withoutLeadingZero(text.replace(/\D/g, ''));
export const decimalNumber = (text: string) =>
  withoutLeadingZero(
    text.replace(/[^\d.]/g, '').replace(/\./g, (point, place, all) => (place === all.indexOf('.') ? point : '')),
  );
