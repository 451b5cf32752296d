import { Children, type ReactNode } from 'react';
import { View } from 'react-native';
import { LoadingIndicator } from '../progress/LoadingIndicator';
import { LoadFailure } from './LoadFailure';

/** How a load or another operation goes: the record that a slice keeps of it. */
export interface Progress {
  isExecuting: boolean;
  /** A server that says no sends `isDone` along; `isUnexpected` is what the app itself can't make out. */
  error?: { message?: string; code?: number; isDone?: boolean; isUnexpected?: boolean } | null;
}

export interface LoadedProps {
  progress?: Progress | boolean;
  onRetry?: () => void;
  onBack?: () => void;
  /** Nothing, until the first load has brought something to show. */
  children?: ReactNode;
}

/** Content with its load: busy sign, failure with a retry. A failed reload leaves the content standing. */
export function Loaded({ progress, onRetry, onBack, children }: LoadedProps) {
  const { isExecuting, error } = typeof progress === 'object' ? progress : { isExecuting: progress, error: null };
  const hasContent = Children.toArray(children).length > 0;
  return (
    <View style={{ flex: 1 }}>
      {children}
      {!hasContent && error && !isExecuting && <LoadFailure error={error} onRetry={onRetry} onBack={onBack} />}
      {isExecuting && <LoadingIndicator />}
    </View>
  );
}
