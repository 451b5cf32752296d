import { NavigationService } from '@/core/navigation/NavigationService';
import type { ScreenProps } from '@/core/screens/BaseComponent';
import { BaseScreen } from '@/core/screens/BaseScreen';
import type { Slice } from '@/core/store/slice';

/** A page for signed-out people and guests: a member who gets here goes on to where they belong. */
export abstract class UnauthorizedScreen<PageSlice extends Slice, Props = object, ViewState = any> extends BaseScreen<
  PageSlice,
  Props,
  ViewState
> {
  private stopListening?: () => void;

  componentDidMount() {
    super.componentDidMount();
    // Also when another page covered this one while the sign-in ended.
    this.stopListening = this.props.navigation?.addListener('focus', () => this.leaveIfSignedIn());
  }

  componentWillUnmount() {
    this.stopListening?.();
    super.componentWillUnmount();
  }

  componentDidUpdate(before: Readonly<ScreenProps<PageSlice> & Props>) {
    super.componentDidUpdate(before);
    if (before.userId !== this.props.userId) this.leaveIfSignedIn();
    // The guest's sign-in has run out, and with it what the page was asking for.
    if (this.isGuest(before.userId) && !this.props.userId) this.reload();
  }

  protected leaveIfSignedIn() {
    if (this.isLoggedIn(this.props.userId) && this.props.navigation?.isFocused()) NavigationService.openStart();
  }
}
