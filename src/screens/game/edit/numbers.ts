/** Remove everything from a typed text that isn't part of a number. */

const withoutLeadingZero = (text: string) => text.replace(/^0(?=\d)/, '');
export const wholeNumber = (text: string) => withoutLeadingZero(text.replace(/\D/g, ''));
export const decimalNumber = (text: string) =>
  withoutLeadingZero(
    text.replace(/[^\d.]/g, '').replace(/\./g, (point, place, all) => (place === all.indexOf('.') ? point : '')),
  );
