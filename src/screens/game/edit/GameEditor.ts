import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import type { Slice } from '@/core/store/slice';
import { refreshGame } from '@/offline/gameServices';
import type { GameState } from './gameSlice';

const INTERVAL = 5000;

/** A page that edits a game. Others may be at it too, so the server is asked again and again how the game stands. */
export abstract class GameEditor<
  PageSlice extends Slice<GameState>,
  Props = object,
  ViewState = any,
> extends AuthorizedScreen<PageSlice, Props, ViewState> {
  private stopFollowingGame?: () => void;
  private isAsking = false;

  abstract load: () => void;

  protected get named() {
    const { gameId, gameType } = this.navParams;
    return { gameId, gameType };
  }

  componentDidMount(): void {
    super.componentDidMount();
    if (!this.isAdmitted()) return;
    this.follow();
    const timer = setInterval(this.follow, INTERVAL);
    const stopWatching = this.props.navigation?.addListener('focus', this.follow);
    this.stopFollowingGame = () => {
      clearInterval(timer);
      stopWatching?.();
    };
  }

  componentWillUnmount(): void {
    this.stopFollowingGame?.();
    super.componentWillUnmount();
  }

  protected refresh = this.refreshBy(() => {
    this.load();
    this.follow();
  });

  private follow = async (): Promise<void> => {
    if (this.isAsking || this.props.navigation?.isFocused() === false) return;
    this.isAsking = true;
    await refreshGame(this.named);
    this.isAsking = false;
  };
}
