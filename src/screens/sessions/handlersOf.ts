import type { ActionHandler } from '@/core/screens/BaseComponent';

/** The handlers of a page whose slice is only known to its derived classes, by the operations' names. */
export const handlersOf = (
  types: Record<string, string>,
  handlers: Record<string, ActionHandler>,
): Record<string, ActionHandler> =>
  Object.fromEntries(Object.entries(handlers).map(([operation, handler]) => [types[operation], handler]));
