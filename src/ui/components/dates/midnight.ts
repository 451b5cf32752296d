import 'react-native-ui-datepicker';

/**
 * The date picker turns dates into text and reads them again. Some devices write midnight as hour 24, which is then
 * read as the next day: a tap on the 12th would pick the 13th.
 */
const write = Date.prototype.toLocaleString;
Date.prototype.toLocaleString = function (...form: Parameters<typeof write>) {
  return write.apply(this, form).replace(' 24:', ' 00:');
};
