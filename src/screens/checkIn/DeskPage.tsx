import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import type { SliceState } from '@/core/store/slice';

export interface DeskState<Result> {
  /** The next member can come. */
  isReady: boolean;
  /** What the dialog shows of the member who is being served. */
  result: Result | null;
}

/** Staff serve one member after the other. */
export abstract class DeskPage<
  State extends SliceState,
  Props,
  PageState extends DeskState<unknown>,
> extends AuthorizedScreen<State, Props, PageState> {
  private pause?: ReturnType<typeof setTimeout>;

  protected abstract load(): void;
  /** How long a result stands before the next member can come. */
  protected get pauseLength(): number {
    return 2000;
  }

  componentDidMount() {
    super.componentDidMount();
    if (this.isAdmitted()) this.load();
  }

  componentWillUnmount() {
    clearTimeout(this.pause);
    super.componentWillUnmount();
  }

  protected readonly getReady = () => {
    clearTimeout(this.pause);
    this.setState({ isReady: true, result: null } as PageState);
  };
  protected getReadyLater() {
    clearTimeout(this.pause);
    this.pause = setTimeout(this.getReady, this.pauseLength);
  }
  protected readonly stop = () => this.setState({ isReady: false } as PageState);
}
