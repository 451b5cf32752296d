import { Children, type ReactNode } from 'react';
import { View } from 'react-native';
import type { ApiError } from '@/core/api/ApiError';
import { LoadingIndicator } from '../progress/LoadingIndicator';
import { LoadFailure } from './LoadFailure';

/** The state of a load or another operation, as a slice stores it. */
export interface Progress {
  isExecuting: boolean;
  error?: Partial<ApiError> | null;
}

export interface LoadedProps {
  progress?: Progress | boolean;
  onRetry?: () => void;
  onBack?: () => void;
  /** Pass nothing until there is something to show: a failed load is shown only in an empty frame. */
  children?: ReactNode;
}

/**
 * Shows content with the state of its load: a busy sign, or a failure with a retry button. If a reload fails, the old
 * content stays.
 */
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
