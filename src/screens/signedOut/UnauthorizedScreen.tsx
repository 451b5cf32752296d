import { NavigationService } from '@/core/navigation/NavigationService';
import type { ScreenProps } from '@/core/screens/BaseComponent';
import { BaseScreen } from '@/core/screens/BaseScreen';
import type { Slice } from '@/core/store/slice';

/** A page for guests and signed-out users. Signed-in members are sent to their start page. */
export abstract class UnauthorizedScreen<PageSlice extends Slice, Props = object, ViewState = any> extends BaseScreen<
  PageSlice,
  Props,
  ViewState
> {
  private stopListening?: () => void;

  componentDidMount() {
    super.componentDidMount();
    // If another page is visible when the sign-in ends, this page leaves as soon as it is visible again.
    this.stopListening = this.props.navigation?.addListener('focus', () => this.leaveIfSignedIn());
  }

  componentWillUnmount() {
    this.stopListening?.();
    super.componentWillUnmount();
  }

  componentDidUpdate(before: Readonly<ScreenProps<PageSlice> & Props>) {
    super.componentDidUpdate(before);
    if (before.userId !== this.props.userId) this.leaveIfSignedIn();
    // The guest's session has expired, so the replies that the page was waiting for are dropped.
    if (this.isGuest(before.userId) && !this.props.userId) this.reload();
  }

  protected leaveIfSignedIn() {
    if (this.isLoggedIn(this.props.userId) && this.props.navigation?.isFocused()) NavigationService.openStart();
  }
}
