import type { InGame, RouteWith } from '@/core/navigation/pageParams';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { pollWhileVisible } from '@/core/screens/pollWhileVisible';
import type { ExecutedAction, Slice } from '@/core/store/slice';
import { isFinished, isInProgress } from '@/offline/edits/clock';
import { refreshGame } from '@/offline/gameServices';
import type { GameEditorState } from './gameSlice';

/** The pauses between two loads after a game has ended, and before it starts. Another phone may start it. */
const FINISHED_INTERVAL = 30_000;
const UPCOMING_INTERVAL = 10_000;

/** A page that edits a game. It loads the game again and again, because others may edit it at the same time. */
export abstract class GameEditor<
  PageSlice extends Slice<GameEditorState>,
  Props = object,
  ViewState = any,
> extends AuthorizedScreen<PageSlice, Props, ViewState> {
  abstract readonly routeName: RouteWith<InGame>;
  private stopPolling?: () => void;
  private isRefreshing = false;

  abstract load: () => void;

  protected get gameRef() {
    const { gameId, gameType } = this.navParams;
    return { gameId, gameType };
  }

  componentDidMount(): void {
    super.componentDidMount();
    if (!this.hasAccess()) return;
    this.pollGame();
    this.stopPolling = pollWhileVisible(this.props.navigation, this.pollGame, () => {
      const { viewModel } = this.props.pageStore.state;
      if (!viewModel || isFinished(viewModel)) return FINISHED_INTERVAL;
      return isInProgress(viewModel) ? 0 : UPCOMING_INTERVAL;
    });
  }

  componentWillUnmount(): void {
    this.stopPolling?.();
    super.componentWillUnmount();
  }

  /**
   * Edits skip the account check, because this device answers them itself, with the stored game. That game may have
   * been loaded while the user had a waiver to sign. Then each tap would open the waiver again.
   */
  operationEnded(record: ExecutedAction, state: unknown): void {
    super.operationEnded(record.isQuery ? record : { ...record, skipsAccountCheck: true }, state);
  }

  protected refresh = this.refreshBy(() => {
    this.load();
    this.pollGame();
  });

  private pollGame = async (): Promise<void> => {
    if (this.isRefreshing) return;
    this.isRefreshing = true;
    const isAnswered = await refreshGame(this.gameRef);
    // Another browser window may have deleted the game from this device. Load it again, because edits need it there.
    if (isAnswered === undefined && this.props.pageStore.state.viewModel) this.props.pageStore.refetch(this.load);
    this.isRefreshing = false;
  };
}
