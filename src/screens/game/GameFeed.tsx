import { ActivityFeedView } from '../shared/activityFeed/ActivityFeedView';
import type { ActivityFeedVm } from '../shared/activityFeed/records';
import { activityTagOf, type GameNavParams } from './records';

interface GameFeedProps {
  game: GameNavParams;
  schoolId: string;
  viewModel: ActivityFeedVm;
  onSync: (viewModel: ActivityFeedVm) => void;
}

/** The feed of members' posts about a game. */
export const GameFeed = ({ game: { gameId, gameType }, schoolId, viewModel, onSync }: GameFeedProps) => (
  <ActivityFeedView
    entityId={String(gameId)}
    entityType={activityTagOf(gameType)}
    schoolId={schoolId}
    enableReply
    viewModel={viewModel}
    onSyncActivityViewModel={onSync}
  />
);
