import { loadHubClient } from './hubClient';

/** The parts of the hub client that the app uses. The client speaks the classic SignalR protocol. */
export interface HubProxy {
  on(event: string, handler: (text: string) => void): void;
  /** `done` is called when the server has run the method, `fail` when the server refuses or can't be reached. */
  invoke(method: string, ...args: unknown[]): { done(handler: () => void): { fail(handler: () => void): void } };
}
export interface HubConnection {
  createHubProxy(hub: string): HubProxy;
  start(options: { withCredentials: boolean }): { done(handler: () => void): void };
  stop(): void;
  /** Called when the connection could not start, or was lost and did not come back. */
  disconnected(handler: () => void): void;
}

/** Creates a connection without starting it. `query` is sent with each of its requests. */
export async function hubConnection(address: string, query: object): Promise<HubConnection> {
  const client = await loadHubClient();
  return client.hubConnection(address, { qs: query });
}
