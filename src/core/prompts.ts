/**
 * What the core asks of the interface above it: toasts, alerts and the two global prompts.
 * The root mounts one host of each, which takes its place here; without a host a call does nothing.
 */
export interface ToastOptions {
  text?: string;
  type?: 'success' | 'warning' | 'danger';
  position?: 'top' | 'center';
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
  toast: { show(options: ToastOptions): void; hide(): void };
  alert: { show(request: AlertRequest): void };
  /** Asks a guest to sign in; `onCancel` runs when they decline. */
  login: { show(onCancel?: () => void): void };
  upgrade: { checkIfNeedUpgrade(latestVersion: string, downloadLink: string): void };
}

const hosts: Partial<PromptHosts> = {};

/** Puts a mounted host in its place; the returned function takes it away again. */
export function mountHost<Name extends keyof PromptHosts>(name: Name, host: PromptHosts[Name]): () => void {
  hosts[name] = host;
  return () => {
    if (hosts[name] === host) delete hosts[name];
  };
}

export const promptHost = <Name extends keyof PromptHosts>(name: Name): PromptHosts[Name] | undefined => hosts[name];

/** A system alert, the same on phones and in the browser. */
export function showAlert(title: string, message: string, buttons: AlertButton[], cancelable = false): void {
  hosts.alert?.show({ title, message, buttons, cancelable });
}
