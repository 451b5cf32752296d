import { View } from 'react-native';
import type { Progress } from './Loaded';
import { LoadFailure } from './LoadFailure';

/** Shown in place of a tab's content when its load has failed. Shows nothing while the tab is loading. */
export const TabFailure = ({ load, onRetry }: { load?: Progress; onRetry: () => void }) =>
  load?.error && !load.isExecuting ? (
    // At the top of the tab, because its middle may be out of sight on a small phone, and the retry button with it.
    <View>
      <LoadFailure error={load.error} onRetry={onRetry} pictureSize={110} />
    </View>
  ) : null;
