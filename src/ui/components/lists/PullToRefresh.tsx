import type { ReactElement } from 'react';
import { RefreshControl, type RefreshControlProps } from 'react-native';

export interface PullToRefreshProps {
  refreshing: boolean;
  onRefresh?: () => void;
  /** The height of what lies over the top of the scrolling part: the sign appears below it. */
  top?: number;
  /** Draws the scrolling part with the refresh control it is given. */
  children: (refreshControl?: ReactElement<RefreshControlProps>) => ReactElement;
}

/**
 * Pulling a list down at its top loads it again. The control is there from the start: a scrolling part that is given
 * one later is built anew and forgets where it was.
 */
export const PullToRefresh = ({ refreshing, onRefresh, top, children }: PullToRefreshProps) =>
  children(
    <RefreshControl refreshing={refreshing} onRefresh={onRefresh} enabled={!!onRefresh} progressViewOffset={top} />,
  );
