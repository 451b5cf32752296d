import { loadHubClient } from './hubClient';

/** What the app uses of the client of the server's hubs, which speaks the classic SignalR protocol. */
export interface HubProxy {
  on(event: string, handler: (text: string) => void): void;
  /** `done`: the server has run the method; `fail`: it refuses, or can't be reached. */
  invoke(method: string, ...args: unknown[]): { done(handler: () => void): { fail(handler: () => void): void } };
}
export interface HubConnection {
  createHubProxy(hub: string): HubProxy;
  start(options: { withCredentials: boolean }): { done(handler: () => void): void };
  stop(): void;
  /** Called when the connection could not start, or was lost and did not come back. */
  disconnected(handler: () => void): void;
}

/** A connection to the hubs of a server, not started yet; `query` goes with each of its requests. */
export async function hubConnection(address: string, query: object): Promise<HubConnection> {
  const client = await loadHubClient();
  return client.hubConnection(address, { qs: query });
}
