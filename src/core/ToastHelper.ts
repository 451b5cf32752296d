import { messageOf } from './api/ApiError';
import { callHost, type ToastOptions } from './prompts';

type Toast = string | ToastOptions;

/** How long a message stands in the middle of the page. At its edges it is short, or says how long it needs. */
const CENTERED = { success: 3000, warning: 2000, danger: 5000 };

const show = (toast: Toast, type?: ToastOptions['type']) => {
  const options = typeof toast === 'string' ? { text: toast } : toast;
  const duration = type && options.position === 'center' ? CENTERED[type] : 2000;
  const text = type === 'danger' ? messageOf({ message: options.text }) : options.text;
  const look = type && { type, buttonText: 'X' };
  callHost('toast', host => host.show({ position: 'top', duration, ...look, ...options, text }));
};

/** The app's short messages. */
export const ToastHelper = {
  show: (toast: Toast) => show(toast),
  success: (toast: Toast) => show(toast, 'success'),
  warning: (toast: Toast) => show(toast, 'warning'),
  danger: (toast: Toast) => show(toast, 'danger'),
};
