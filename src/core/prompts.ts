/**
 * What the core asks of the interface above it: toasts, alerts and the two global prompts.
 * The root mounts one host of each, which takes its place here; what is asked before that waits for it.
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
  /** Whether a tap outside or the back key closes it. */
  cancelable?: boolean;
}

export interface PromptHosts {
  /** `hide` with a text takes away that message alone. */
  toast: { show(options: ToastOptions): void; hide(text?: string): void };
  alert: { show(request: AlertRequest): void; close?(title: string): void };
  /** Asks a guest to sign in; `onCancel` runs when they decline. */
  login: { show(onCancel?: () => void): void };
  upgrade: { checkIfNeedUpgrade(latestVersion: string, downloadLink: string): void };
}

type Name = keyof PromptHosts;
const hosts: Partial<PromptHosts> = {};
const waiting: { name: Name; ask: (host: any) => void }[] = [];

/** Puts a mounted host in its place; the returned function takes it away again. */
export function mountHost<Prompt extends Name>(name: Prompt, host: PromptHosts[Prompt]): () => void {
  hosts[name] = host;
  for (const request of waiting.filter(one => one.name === name)) {
    waiting.splice(waiting.indexOf(request), 1);
    request.ask(host);
  }
  return () => {
    if (hosts[name] === host) delete hosts[name];
  };
}

export function callHost<Prompt extends Name>(name: Prompt, ask: (host: PromptHosts[Prompt]) => void): void {
  const host = hosts[name];
  if (host) ask(host);
  else waiting.push({ name, ask });
}

/** A system alert, the same on phones and in the browser. It takes the place of a toast, which would cover it. */
export function showAlert(title: string, message: string, buttons: AlertButton[], cancelable = false): void {
  callHost('toast', toast => toast.hide());
  callHost('alert', host => host.show({ title, message, buttons, cancelable }));
}

/** Takes back an alert that has become untrue. iOS keeps its own until somebody answers. */
export const closeAlert = (title: string): void => callHost('alert', host => host.close?.(title));
