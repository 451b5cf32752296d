import { NavigationAction, NavigationService } from '../navigation/NavigationService';
import { Routes } from '../navigation/Routes';
import { callHost } from '../prompts';
import { isGuest, isLoggedIn } from '../session/isLoggedIn';
import { SessionValues } from '../session/SessionValues';
import type { Slice, SliceState } from '../store/slice';
import { isNumeric } from '../utils';
import type { ScreenProps } from './BaseComponent';
import { BaseScreen } from './BaseScreen';

interface AccessProps {
  /** Runs when a guest declines to sign in; by default the page closes. */
  guestModalCancelCallback?: () => void;
}

/**
 * A page with a rule of who may see it, tested when it opens, when it gains focus again and when the user changes.
 * It steers the display only: what a user may read or change is the server's to decide.
 */
abstract class AccessScreen<PageSlice extends Slice, Props, ViewState> extends BaseScreen<
  PageSlice,
  Props & AccessProps,
  ViewState
> {
  private stopListening?: () => void;

  abstract isViewableByGuest(): boolean;

  /** Whether whoever uses the app now may see the page. */
  hasAccess(): boolean {
    const { userId } = this.props;
    return isLoggedIn(userId) || (isGuest(userId) && this.isViewableByGuest());
  }

  componentDidMount(): void {
    super.componentDidMount();
    this.checkAccess();
    this.stopListening = this.props.navigation?.addListener('focus', this.checkAccess);
    this.loadIfStale();
  }

  componentDidUpdate(before: Readonly<ScreenProps<PageSlice> & Props & AccessProps>): void {
    super.componentDidUpdate(before);
    if (before.userId !== this.props.userId && this.props.navigation?.isFocused() !== false) this.checkAccess();
  }

  componentWillUnmount(): void {
    this.stopListening?.();
    super.componentWillUnmount();
  }

  readonly checkAccess = (): void => {
    if (this.hasAccess()) return;
    if (isGuest(this.props.userId)) this.askToSignIn(this.props.guestModalCancelCallback ?? NavigationService.goBack);
    // Nothing that the member had open lies under the sign-in page.
    else NavigationService.navigateByAction(NavigationAction.RESET, Routes.app.self);
  };

  protected askToSignIn(onCancel?: () => void): void {
    callHost('login', host => host.show(onCancel));
  }
}

/** A page for members only. */
export abstract class AuthorizedScreen<
  PageSlice extends Slice = Slice<SliceState>,
  Props = object,
  ViewState = any,
> extends AccessScreen<PageSlice, Props, ViewState> {
  isViewableByGuest(): boolean {
    return false;
  }
}

/** A page that guests may see, from a viewing level on. */
export abstract class PublicScreen<
  PageSlice extends Slice = Slice<SliceState>,
  Props = object,
  ViewState = any,
> extends AccessScreen<PageSlice, Props, ViewState> {
  /** The least viewing level that shows the page. */
  viewableStage = 0;

  isViewableByGuest(): boolean {
    return this.isPublicViewable(this.props.publicViewable);
  }

  isPublicViewable(level?: number): boolean {
    const viewable = level || SessionValues.get('guestNetworkPublicViewable');
    return isNumeric(viewable) && Number(viewable) >= this.viewableStage;
  }

  /** Tested before whatever only a member may do: asks a guest to sign in. */
  readonly checkBeforeDoAction = (onCancel?: () => void): boolean => {
    if (isLoggedIn(this.props.userId)) return true;
    this.askToSignIn(onCancel);
    return false;
  };
}
