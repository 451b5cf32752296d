import { Fragment, type ReactElement } from 'react';
import { Platform, RefreshControl, type RefreshControlProps } from 'react-native';

export interface PullToRefreshProps {
  refreshing: boolean;
  onRefresh?: () => void;
  /** The height of what lies over the top of the scrolling part: the sign appears below it. */
  top?: number;
  /** Draws the scrolling part with the refresh control it is given. */
  children: (refreshControl?: ReactElement<RefreshControlProps>) => ReactElement;
}

/**
 * Pulling a list down at its top loads it again. Something is in the control's place from the start: a scrolling part
 * that is given one later is built anew and forgets where it was. An iPhone's control can't be disabled.
 */
export const PullToRefresh = ({ refreshing, onRefresh, top, children }: PullToRefreshProps) =>
  children(
    onRefresh || Platform.OS !== 'ios' ? (
      <RefreshControl refreshing={refreshing} onRefresh={onRefresh} enabled={!!onRefresh} progressViewOffset={top} />
    ) : (
      <Fragment />
    ),
  );
