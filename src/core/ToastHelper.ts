import { askHost, type ToastOptions } from './prompts';

type Toast = string | ToastOptions;

const show = (toast: Toast, type?: ToastOptions['type']) =>
  askHost('toast', host =>
    host.show({
      position: 'top',
      duration: 2000,
      ...(type && { type, buttonText: 'X' }),
      ...(typeof toast === 'string' ? { text: toast } : toast),
    }),
  );

/** The app's short messages. */
export const ToastHelper = {
  show: (toast: Toast) => show(toast),
  success: (toast: Toast) => show(toast, 'success'),
  warning: (toast: Toast) => show(toast, 'warning'),
  danger: (toast: Toast) => show(toast, 'danger'),
};
