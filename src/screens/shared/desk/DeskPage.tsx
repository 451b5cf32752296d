import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import type { Slice, SliceState } from '@/core/store/slice';

export interface DeskState<Result> {
  /** The next member can come. */
  isReady: boolean;
  /** What the dialog shows of the member who is being served. */
  result: Result | null;
}

/** Staff serve one member after the other. */
export abstract class DeskPage<
  PageSlice extends Slice<SliceState>,
  Props,
  PageState extends DeskState<unknown>,
> extends AuthorizedScreen<PageSlice, Props, PageState> {
  private pause?: ReturnType<typeof setTimeout>;
  private stopWatching: ((() => void) | undefined)[] = [];

  protected abstract load(): void;
  /** How long a result stands before the next member can come. */
  protected get pauseLength(): number {
    return 2000;
  }

  componentDidMount() {
    super.componentDidMount();
    const { navigation } = this.props;
    this.stopWatching = [navigation?.addListener('blur', this.stop), navigation?.addListener('focus', this.resume)];
    if (this.isAdmitted()) this.load();
  }

  componentWillUnmount() {
    for (const stop of this.stopWatching) stop?.();
    clearTimeout(this.pause);
    super.componentWillUnmount();
  }

  protected readonly getReady = () => {
    clearTimeout(this.pause);
    // Behind another page nobody is served.
    const isReady = this.props.navigation?.isFocused() !== false;
    this.setState({ isReady, result: null } as PageState);
  };
  private readonly resume = () => {
    if (!this.state.result) this.getReady();
  };
  protected getReadyLater() {
    clearTimeout(this.pause);
    this.pause = setTimeout(this.getReady, this.pauseLength);
  }
  protected readonly stop = () => this.setState({ isReady: false } as PageState);
}
