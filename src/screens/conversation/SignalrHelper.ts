import { AppConfig } from '@/core/AppConfig';
import { CommonService } from '@/core/session/CommonService';
import { StoreManager } from '@/core/store/StoreManager';
import { type HubConnection, type HubProxy, hubConnection } from '@/platform/hubConnection';
import { HUB_NOTICES, RECONNECTED } from './hubNotices';

/** How often in a row a failed connection is opened anew, each time after a longer pause. */
const RESTARTS = 5;
const PAUSE = 1000;

/** The member's live connection: tells the chat what others do, and others what happens in the chat. */
class ConversationHub {
  private isRunning = false;
  private isStarted = false;
  private connection?: HubConnection;
  private hub?: HubProxy;
  private failures = 0;
  private restart?: ReturnType<typeof setTimeout>;
  private attempt = 0;

  /** Does nothing while the connection stands or is on its way. */
  initialize(): void {
    if (this.isRunning) return;
    this.isRunning = true;
    this.failures = 0;
    this.open();
  }

  attemptStop(): void {
    this.isRunning = false;
    this.close();
  }

  /** Without a connection nobody is told; the server has got the message or the removal all the same. */
  notify(event: 'Added' | 'Removed' | 'Typing', ...details: string[]): void {
    if (this.isStarted) this.hub?.invoke(`NotifyConversationMessage${event}`, ...details);
  }

  private open(): void {
    const attempt = this.close();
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
    this.isStarted = false;
    const { connection } = this;
    this.connection = undefined;
    connection?.stop();
    return ++this.attempt;
  }

  private start(connection: HubConnection): void {
    const isCurrent = () => connection === this.connection;
    this.connection = connection;
    this.hub = connection.createHubProxy('conversationHub');
    for (const [event, type] of Object.entries(HUB_NOTICES)) {
      this.hub.on(event, text => {
        const data = parse(text);
        if (data && isCurrent()) StoreManager.getStore().dispatch({ type, data });
      });
    }
    connection.disconnected(() => isCurrent() && this.openLater());
    connection.start({ withCredentials: false }).done(() => {
      if (!isCurrent()) return;
      this.isStarted = true;
      if (this.failures) StoreManager.getStore().dispatch({ type: RECONNECTED });
      this.failures = 0;
    });
  }

  private openLater(): void {
    this.isStarted = false;
    this.failures++;
    if (this.failures > RESTARTS) this.isRunning = false;
    else this.restart = setTimeout(() => this.open(), PAUSE * 2 ** this.failures);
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
