import { Fragment, type ReactElement } from 'react';
import { Platform, RefreshControl, type RefreshControlProps } from 'react-native';

export interface PullToRefreshProps {
  refreshing: boolean;
  onRefresh?: () => void;
  /** The height of a header that covers the top of the list. The refresh sign appears below it. */
  top?: number;
  /** Renders the scroll view with the given refresh control. */
  children: (refreshControl?: ReactElement<RefreshControlProps>) => ReactElement;
}

/**
 * Reloads a list when the user pulls it down at its top. Always passes an element: if the scroll view got its first one
 * later, it would be mounted again and lose its position. On iOS this is an empty element if there is no `onRefresh`,
 * because a refresh control can't be disabled there.
 */
export const PullToRefresh = ({ refreshing, onRefresh, top, children }: PullToRefreshProps) =>
  children(
    onRefresh || Platform.OS !== 'ios' ? (
      <RefreshControl refreshing={refreshing} onRefresh={onRefresh} enabled={!!onRefresh} progressViewOffset={top} />
    ) : (
      <Fragment />
    ),
  );
