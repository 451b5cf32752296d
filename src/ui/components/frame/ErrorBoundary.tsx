import { Component, type ReactNode } from 'react';
import { Logger } from '@/core/Logger';
import { t } from '@/i18n';

/** What fails again so soon is not tried once more. */
const RESTED = 10_000;

/** What a fallback can say of the fault. */
export const renderError = () => ({ message: t('components.frame.pageFailed'), isUnexpected: true });

interface ErrorBoundaryProps {
  /** Stands for what can't be drawn, with a way to begin it anew. */
  fallback?: (retry: () => void) => ReactNode;
  /** What the part is about: asked for something else, it begins anew. */
  resetKey?: unknown;
  children: ReactNode;
}

/**
 * Keeps a fault in what it holds from the rest of the app. Without a fallback the part is gone, and begins anew by
 * itself: a prompt that could not show one thing can still show the next.
 */
export class ErrorBoundary extends Component<ErrorBoundaryProps, { hasFailed: boolean }> {
  state = { hasFailed: false };
  private failedAt = 0;

  static getDerivedStateFromError = () => ({ hasFailed: true });

  componentDidCatch(caught: unknown) {
    Logger.throw(caught);
    const isRested = Date.now() - this.failedAt > RESTED;
    this.failedAt = Date.now();
    if (isRested && !this.props.fallback) this.retry();
  }

  componentDidUpdate({ resetKey }: ErrorBoundaryProps) {
    if (this.state.hasFailed && resetKey !== this.props.resetKey) this.retry();
  }

  private retry = () => this.setState({ hasFailed: false });

  render() {
    const { fallback, children } = this.props;
    return this.state.hasFailed ? fallback?.(this.retry) : children;
  }
}
