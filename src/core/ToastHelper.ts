import { problemText } from './api/ApiError';
import { askHost, type ToastOptions } from './prompts';

type Toast = string | ToastOptions;

const show = (toast: Toast, type?: ToastOptions['type']) => {
  const options = typeof toast === 'string' ? { text: toast } : toast;
  // A server may refuse something without a word.
  const text = options.text || (type === 'danger' ? problemText() : undefined);
  const look = type && { type, buttonText: 'X' };
  askHost('toast', host => host.show({ position: 'top', duration: 2000, ...look, ...options, text }));
};

/** The app's short messages. */
export const ToastHelper = {
  show: (toast: Toast) => show(toast),
  success: (toast: Toast) => show(toast, 'success'),
  warning: (toast: Toast) => show(toast, 'warning'),
  danger: (toast: Toast) => show(toast, 'danger'),
};
