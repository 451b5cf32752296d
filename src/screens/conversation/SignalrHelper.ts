import { AppConfig } from '@/core/AppConfig';
import { SessionActionTypes } from '@/core/session/actionTypes';
import { CommonService } from '@/core/session/CommonService';
import { afterAction, StoreManager } from '@/core/store/StoreManager';
import { type HubConnection, type HubProxy, hubConnection } from '@/platform/hubConnection';
import { HUB_NOTICES, reconnected } from './hubNotices';

/** How often in a row a failed connection is opened anew, each time after a longer pause. */
const RESTARTS = 5;
const PAUSE = 1000;

/** The member's live connection: tells the chat what others do, and others what happens in the chat. */
class ConversationHub {
  /** How many open pages want the connection. */
  private users = 0;
  private state: 'idle' | 'opening' | 'started' = 'idle';
  /** Others may have written since the connection was lost. */
  private hasMissed = false;
  private connection?: HubConnection;
  private hub?: HubProxy;
  private failures = 0;
  private restart?: ReturnType<typeof setTimeout>;
  private attempt = 0;

  /** A page that needs the connection opens; it ends with as many calls of `attemptStop`. */
  initialize(): void {
    this.users++;
    this.revive();
  }

  attemptStop(): void {
    this.users = Math.max(this.users - 1, 0);
    if (this.users) return;
    this.close();
    this.hasMissed = false;
  }

  /** Begins anew where the connection was given up or waits for its next try; otherwise it stands, or is on its way. */
  revive(): void {
    if (!this.users || this.state !== 'idle') return;
    this.failures = 0;
    this.open();
  }

  /** Without a connection nobody is told; the server has got the message or the removal all the same. */
  notify(event: 'Added' | 'Removed' | 'Typing', ...details: string[]): void {
    if (this.state === 'started') this.hub?.invoke(`NotifyConversationMessage${event}`, ...details);
    // The server has just answered: it can be reached.
    else if (event !== 'Typing') this.revive();
  }

  private open(): void {
    const attempt = this.close();
    this.state = 'opening';
    const retry = () => attempt === this.attempt && this.openLater();
    CommonService.generateSignalrAccessToken(
      token =>
        hubConnection(AppConfig.APP_SERVICE_BASE, token).then(
          connection => attempt === this.attempt && this.start(connection),
          retry,
        ),
      retry,
    );
  }

  /** Returns the number of the next attempt: what belongs to an earlier one comes to nothing. */
  private close(): number {
    clearTimeout(this.restart);
    this.state = 'idle';
    const { connection } = this;
    this.connection = undefined;
    connection?.stop();
    return ++this.attempt;
  }

  private start(connection: HubConnection): void {
    const isCurrent = () => connection === this.connection;
    this.connection = connection;
    this.hub = connection.createHubProxy('conversationHub');
    for (const [event, notice] of Object.entries(HUB_NOTICES)) {
      this.hub.on(event, text => {
        const data = parse(text);
        if (data && isCurrent()) StoreManager.getStore().dispatch(notice(data));
      });
    }
    connection.disconnected(() => isCurrent() && this.openLater());
    connection.start({ withCredentials: false }).done(() => {
      if (!isCurrent()) return;
      this.state = 'started';
      this.failures = 0;
      if (this.hasMissed) StoreManager.getStore().dispatch(reconnected());
      this.hasMissed = false;
    });
  }

  private openLater(): void {
    this.state = 'idle';
    this.hasMissed = true;
    this.failures++;
    if (this.failures <= RESTARTS) this.restart = setTimeout(() => this.open(), PAUSE * 2 ** this.failures);
  }
}

function parse(text: string) {
  try {
    return JSON.parse(text);
  } catch {
    return null;
  }
}

export const SignalrHelper = new ConversationHub();

/** The device has reception again, or its owner looks at the app again. */
afterAction(({ type, isConnected }) => {
  const isBack = type === SessionActionTypes.CONNECTION_CHANGED && isConnected;
  if (isBack || type === SessionActionTypes.APP_BECOME_ACTIVE) SignalrHelper.revive();
});
