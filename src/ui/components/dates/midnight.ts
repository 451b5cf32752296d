import 'react-native-ui-datepicker';

/**
 * The picker's package writes dates in a form of its own, in which some devices call midnight the hour 24. Read again,
 * that is the day after: a tap on the 12th would pick the 13th.
 */
const write = Date.prototype.toLocaleString;
Date.prototype.toLocaleString = function (...form: Parameters<typeof write>) {
  return write.apply(this, form).replace(' 24:', ' 00:');
};
