const ReactNativeEnvironment = require('@react-native/jest-preset/jest/react-native-env');

const ISO = /^(\d{4}|[+-]\d{6})(-\d\d(-\d\d)?)?([T ]\d\d:\d\d(:\d\d(\.\d+)?)?(Z|[+-]\d\d:?\d\d)?)?$/;
const MONTH = 'Jan|Feb|Mar|Apr|May|Jun|Jul|Aug|Sep|Oct|Nov|Dec';
/** Texts that `toString` and `toUTCString` return. */
const WRITTEN = new RegExp(
  `^(Sun|Mon|Tue|Wed|Thu|Fri|Sat),? +((${MONTH}) +\\d+|\\d+ +(${MONTH})) +\\d{4}` +
    '( +\\d\\d:\\d\\d:\\d\\d( +(GMT|UTC)?([+-]\\d{4})?( +\\(.*\\))?)?)?$',
);
const isRead = value => typeof value !== 'string' || ISO.test(value) || WRITTEN.test(value);

/** Makes `Date` as strict as in Hermes, the JavaScript engine on phones: for example, "12/23/2026" is invalid there. */
const phoneDate = Native => {
  const parse = text => (isRead(text) ? Native.parse(text) : Number.NaN);
  return new Proxy(Native, {
    construct: (target, args, self) =>
      Reflect.construct(target, args.length === 1 && !isRead(args[0]) ? [Number.NaN] : args, self),
    get: (target, key) => (key === 'parse' ? parse : target[key]),
  });
};

module.exports = class PhoneEnvironment extends ReactNativeEnvironment {
  constructor(config, context) {
    super(config, context);
    this.global.Date = phoneDate(this.global.Date);
    // Fake timers copy the `Date` that exists when they are created, so create them again.
    const { constructor: FakeTimers } = this.fakeTimersModern;
    this.fakeTimersModern = new FakeTimers({ config: config.projectConfig, global: this.global });
  }
};
