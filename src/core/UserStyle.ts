import { PRIMARY_COLOR, SECONDARY_COLOR } from './AppValues';

/** The colours of the school being shown; the session writes them, every style reads them anew. */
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
