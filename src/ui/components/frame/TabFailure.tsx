import { View } from 'react-native';
import type { Progress } from './Loaded';
import { LoadFailure } from './LoadFailure';

/** Stands in for a tab that has nothing to show: what went wrong, once its load has failed. */
export const TabFailure = ({ load, onRetry }: { load?: Progress; onRetry: () => void }) =>
  load?.error && !load.isExecuting ? (
    // The button shows on a small phone too, under a header and its bars: not in the middle, which may be out of sight.
    <View>
      <LoadFailure error={load.error} onRetry={onRetry} pictureSize={110} />
    </View>
  ) : null;
