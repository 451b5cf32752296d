import { PRIMARY_COLOR, SECONDARY_COLOR } from './AppValues';

/** The colors of the current school. They may change at any time, so read them while rendering. */
class userStyle {
  internalColorObj = { primaryColor: PRIMARY_COLOR, secondaryColor: SECONDARY_COLOR };

  get primary() {
    return this.internalColorObj.primaryColor;
  }
  set primary(color: string) {
    this.internalColorObj.primaryColor = color;
  }
  get secondary() {
    return this.internalColorObj.secondaryColor;
  }
  set secondary(color: string) {
    this.internalColorObj.secondaryColor = color;
  }
}

export const UserStyle = new userStyle();
