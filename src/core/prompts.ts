/**
 * Lets `core`, which can't import `ui`, show toasts, alerts, and the prompts to sign in and to upgrade. For each of
 * these, the app's root mounts a host component, which calls `mountHost`. Requests that come before that wait for the
 * host.
 */
export interface ToastOptions {
  text?: string;
  type?: 'success' | 'warning' | 'danger';
  position?: 'top' | 'center' | 'bottom';
  duration?: number;
  buttonText?: string;
}

export interface AlertButton {
  text: string;
  style?: 'default' | 'cancel' | 'destructive';
  onPress?: () => void;
}

export interface AlertRequest {
  title?: string;
  message?: string;
  buttons: AlertButton[];
  /** Whether a tap outside or the back key closes it. The back key always does if a button changes nothing. */
  cancelable?: boolean;
}

export interface PromptHosts {
  /** `hide(text)` hides the message only if it has this text. */
  toast: { show(options: ToastOptions): void; hide(text?: string): void };
  alert: { show(request: AlertRequest): void; close?(title: string): void };
  /** Asks a guest to sign in. `onCancel` runs if they decline. */
  login: { show(onCancel?: () => void): void };
  upgrade: { checkIfNeedUpgrade(latestVersion: string, downloadLink: string): void };
}

type Name = keyof PromptHosts;
const hosts: Partial<PromptHosts> = {};
const waitingRequests: { name: Name; call: (host: any) => void }[] = [];

/** Registers a host, and passes it the requests that have waited for it. The returned function removes the host. */
export function mountHost<Prompt extends Name>(name: Prompt, host: PromptHosts[Prompt]): () => void {
  hosts[name] = host;
  for (const request of waitingRequests.filter(one => one.name === name)) {
    waitingRequests.splice(waitingRequests.indexOf(request), 1);
    request.call(host);
  }
  return () => {
    if (hosts[name] === host) delete hosts[name];
  };
}

export function callHost<Prompt extends Name>(name: Prompt, call: (host: PromptHosts[Prompt]) => void): void {
  const host = hosts[name];
  if (host) call(host);
  else waitingRequests.push({ name, call });
}

/** Shows an alert, on phones and in the browser. Hides the toast, because it would cover the alert. */
export function showAlert(title: string, message: string, buttons: AlertButton[], cancelable = false): void {
  callHost('toast', toast => toast.hide());
  callHost('alert', host => host.show({ title, message, buttons, cancelable }));
}

/** Closes an alert that is no longer true. If it is visible on iOS, it stays until the user answers it. */
export const closeAlert = (title: string): void => callHost('alert', host => host.close?.(title));
