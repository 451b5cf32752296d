import type { InGame, RouteWith } from '@/core/navigation/pageParams';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { pollWhileVisible } from '@/core/screens/pollWhileVisible';
import type { Slice } from '@/core/store/slice';
import { isFinished, isInProgress } from '@/offline/edits/clock';
import { refreshGame } from '@/offline/gameServices';
import type { GameState } from './gameSlice';

/** The pauses between two loads after a game has ended, and before it starts. Another phone may start it. */
const OVER = 30_000;
const WAITING = 10_000;

/** A page that edits a game. It loads the game again and again, because others may edit it at the same time. */
export abstract class GameEditor<
  PageSlice extends Slice<GameState>,
  Props = object,
  ViewState = any,
> extends AuthorizedScreen<PageSlice, Props, ViewState> {
  abstract readonly routeName: RouteWith<InGame>;
  private stopFollowing?: () => void;
  private isAsking = false;

  abstract load: () => void;

  protected get named() {
    const { gameId, gameType } = this.navParams;
    return { gameId, gameType };
  }

  componentDidMount(): void {
    super.componentDidMount();
    if (!this.hasAccess()) return;
    this.follow();
    this.stopFollowing = pollWhileVisible(this.props.navigation, this.follow, () => {
      const { viewModel } = this.props.pageStore.state;
      if (!viewModel || isFinished(viewModel)) return OVER;
      return isInProgress(viewModel) ? 0 : WAITING;
    });
  }

  componentWillUnmount(): void {
    this.stopFollowing?.();
    super.componentWillUnmount();
  }

  protected refresh = this.refreshBy(() => {
    this.load();
    this.follow();
  });

  private follow = async (): Promise<void> => {
    if (this.isAsking) return;
    this.isAsking = true;
    const isAnswered = await refreshGame(this.named);
    // Another browser window may have deleted the game from this device. Load it again, because edits need it there.
    if (isAnswered === undefined && this.props.pageStore.state.viewModel) this.props.pageStore.refetch(this.load);
    this.isAsking = false;
  };
}
