import type { ReactElement } from 'react';
import { RefreshControl, type RefreshControlProps } from 'react-native';

export interface PullToRefreshProps {
  refreshing: boolean;
  onRefresh?: () => void;
  /** Draws the scrolling part with the refresh control it is given. */
  children: (refreshControl?: ReactElement<RefreshControlProps>) => ReactElement;
}

/** Pulling a list down at its top loads it again. */
export const PullToRefresh = ({ refreshing, onRefresh, children }: PullToRefreshProps) =>
  children(onRefresh && <RefreshControl refreshing={refreshing} onRefresh={onRefresh} />);
