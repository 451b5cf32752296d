/** Where messages for developers go. This build shows and keeps none, and `throw` raises nothing. */
export const Logger = {
  log(_message: unknown): void {},
  groupMessage(_title: string, _value: unknown): void {},
  throw(_message: unknown): void {},
};
