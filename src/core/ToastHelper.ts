import { messageOf } from './api/ApiError';
import { callHost, type ToastOptions } from './prompts';

type Toast = string | ToastOptions;

/** How long messages in the middle of the page are shown by default. All others are shown for two seconds. */
const CENTERED = { success: 3000, warning: 2000, danger: 5000 };

const show = (toast: Toast, type?: ToastOptions['type']) => {
  const options = typeof toast === 'string' ? { text: toast } : toast;
  const duration = type && options.position === 'center' ? CENTERED[type] : 2000;
  const text = type === 'danger' ? messageOf({ message: options.text }) : options.text;
  const look = type && { type, buttonText: 'X' };
  callHost('toast', host => host.show({ position: 'top', duration, ...look, ...options, text }));
};

/** Shows short messages over the page. */
export const ToastHelper = {
  show: (toast: Toast) => show(toast),
  success: (toast: Toast) => show(toast, 'success'),
  warning: (toast: Toast) => show(toast, 'warning'),
  danger: (toast: Toast) => show(toast, 'danger'),
};
