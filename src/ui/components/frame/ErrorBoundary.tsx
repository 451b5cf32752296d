import { Component, type ReactNode } from 'react';
import { Logger } from '@/core/Logger';
import { t } from '@/i18n';

/** Without a `fallback`, a part that fails again within this time stays hidden. */
const RETRY_PAUSE = 10_000;

/** The error that a `fallback` can show. */
export const renderingError = () => ({ message: t('components.frame.pageFailed') });

interface ErrorBoundaryProps {
  /** Rendered in place of the failed part. `retry` renders the part again. */
  fallback?: (retry: () => void) => ReactNode;
  /** When this value changes, a failed part is rendered again. */
  resetKey?: unknown;
  children: ReactNode;
}

/**
 * If a part fails to render, the rest of the app stays. Without a `fallback` the part is rendered again at once,
 * because a prompt that could not show one thing may still show the next.
 */
export class ErrorBoundary extends Component<ErrorBoundaryProps, { hasFailed: boolean }> {
  state = { hasFailed: false };
  private failedAt = 0;

  static getDerivedStateFromError = () => ({ hasFailed: true });

  componentDidCatch(caught: unknown) {
    Logger.throw(caught);
    const mayRetry = Date.now() - this.failedAt > RETRY_PAUSE;
    this.failedAt = Date.now();
    if (mayRetry && !this.props.fallback) this.retry();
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
