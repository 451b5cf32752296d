const ATOM = "[A-Za-z0-9!#$%&'*+/=?^_`{|}~-]+";
const LABEL = '[A-Za-z0-9](?:[A-Za-z0-9-]{0,61}[A-Za-z0-9])?';
const EMAIL = new RegExp(`^(?=.{1,254}$)(?=.{1,64}@)${ATOM}(?:\\.${ATOM})*@${LABEL}(?:\\.${LABEL})*$`);
const PASSWORD = /^(?=.*[A-Za-z])(?=.*[0-9]).{8,}$/s;

/** Checks for the fields of forms. All except `isFilled` accept `undefined`: the user hasn't entered anything yet. */
export const isFilled = (value?: string) => Boolean(value?.trim());
export const isEmail = (value?: string) => value === undefined || EMAIL.test(value);
/** At least 8 characters, among them a letter and a digit. */
export const isPassword = (value?: string) => value === undefined || PASSWORD.test(value);
