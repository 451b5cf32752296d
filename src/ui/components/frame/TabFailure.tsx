import { View } from 'react-native';
import type { Progress } from './Loaded';
import { LoadFailure } from './LoadFailure';

/** Stands in for a tab that has nothing to show: what went wrong, once its load has failed. */
export const TabFailure = ({ load, onRetry }: { load?: Progress; onRetry: () => void }) =>
  load?.error && !load.isExecuting ? (
    // The content is taller than the screen: in its middle a small phone would not show the button.
    <View>
      <LoadFailure error={load.error} onRetry={onRetry} />
    </View>
  ) : null;
