import { ApiService } from '@/core/api/ApiService';
import { pollWhileVisible } from '@/core/screens/pollWhileVisible';
import { SessionActionTypes } from '@/core/session/actionTypes';
import { CommonService } from '@/core/session/CommonService';
import { afterAction, StoreManager } from '@/core/store/StoreManager';
import { type HubConnection, type HubProxy, hubConnection } from '@/platform/hubConnection';
import { connected, HUB_NOTICES } from './hubNotices';

/** How many times in a row a failed connection is reopened. The pauses get longer. */
const RESTARTS = 5;
const RETRY_DELAY = 1000;
const MINUTE = 60_000;
/** How many times a notice is sent before it is dropped. After each failure there is a pause. */
const TRIES = 30;

/**
 * The member's live connection. It tells the chat what others do, and tells others what the member does in the chat.
 */
class ConversationHub {
  /** How many open pages need the connection. */
  private openPageCount = 0;
  private state: 'idle' | 'opening' | 'started' = 'idle';
  /** The notices that others haven't received yet, the oldest first. */
  private notices: { method: string; details: string[]; tries: number }[] = [];
  private connection?: HubConnection;
  private hub?: HubProxy;
  private failures = 0;
  private reconnectTimer?: ReturnType<typeof setTimeout>;
  private attempt = 0;

  /** Call this when a page that needs the connection opens, and `attemptStop` when the page closes. */
  initialize(): void {
    this.openPageCount++;
    this.reconnect();
  }

  attemptStop(): void {
    this.openPageCount = Math.max(this.openPageCount - 1, 0);
    this.closeIfUnused();
  }

  /** Drops the notices of a member who has signed out. */
  forget(): void {
    this.notices = [];
    this.closeIfUnused();
  }

  private get isNeeded(): boolean {
    return this.openPageCount > 0 || this.notices.length > 0;
  }
  private closeIfUnused(): void {
    if (!this.isNeeded) this.close();
  }

  /** Opens the connection at once if the retries have ended, or if the next retry is still to come. */
  reconnect(): void {
    if (!this.isNeeded || this.state !== 'idle') return;
    this.failures = 0;
    this.open();
  }

  /** There is no event when a lost server is available again, so visible pages that need it retry. */
  reconnectWhileVisible(navigation: unknown): () => void {
    return pollWhileVisible(
      navigation,
      () => this.reconnect(),
      () => MINUTE,
    );
  }

  /**
   * Tells the others in a conversation. A notice waits until the connection is open. Only "Typing" is dropped then,
   * because it would be out of date.
   */
  notify(event: 'Added' | 'Removed' | 'Typing', ...details: string[]): void {
    const method = `NotifyConversationMessage${event}`;
    if (event === 'Typing') {
      if (this.state === 'started') this.hub?.invoke(method, ...details);
      return;
    }
    this.notices.push({ method, details, tries: 0 });
    if (this.state !== 'started') this.reconnect();
    else if (this.notices.length === 1) this.sendNextNotice();
  }

  /** Sends one notice after another. Otherwise, others could get the removal of a message before the message. */
  private sendNextNotice(): void {
    const [notice] = this.notices;
    const { connection } = this;
    if (!notice) {
      this.closeIfUnused();
      return;
    }
    /** Whether this connection is still open. Another one sends the remaining notices by itself. */
    const isStillOpen = () => connection === this.connection && this.state === 'started';
    const handleResult = (isSent: boolean) => {
      if (!isStillOpen()) return;
      if (isSent || ++notice.tries === TRIES) this.notices = this.notices.filter(one => one !== notice);
      if (isSent) this.sendNextNotice();
      else setTimeout(() => isStillOpen() && this.sendNextNotice(), RETRY_DELAY);
    };
    this.hub!.invoke(notice.method, ...notice.details)
      .done(() => handleResult(true))
      .fail(() => handleResult(false));
  }

  private open(): void {
    const attempt = this.close();
    this.state = 'opening';
    const retry = () => attempt === this.attempt && this.scheduleReconnect();
    CommonService.generateSignalrAccessToken(
      token =>
        hubConnection(ApiService.baseUrl, token).then(
          connection => attempt === this.attempt && this.start(connection),
          retry,
        ),
      retry,
    );
  }

  /** Closes the connection, and returns the number of the next attempt. Replies to earlier attempts are ignored. */
  private close(): number {
    clearTimeout(this.reconnectTimer);
    this.state = 'idle';
    const { connection } = this;
    this.connection = undefined;
    try {
      connection?.stop();
    } catch {
      // If the client is still connecting by long polling, `stop` works, but then throws an exception.
    }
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
    connection.disconnected(() => isCurrent() && this.scheduleReconnect());
    connection.start({ withCredentials: false }).done(() => {
      if (!isCurrent()) return;
      this.state = 'started';
      this.failures = 0;
      // Pages may have missed messages while there was no connection, so they load again.
      StoreManager.getStore().dispatch(connected());
      this.sendNextNotice();
    });
  }

  private scheduleReconnect(): void {
    this.state = 'idle';
    this.failures++;
    // The pause is random. Otherwise all devices would reconnect at once after a restart of the hub.
    const pause = RETRY_DELAY * 2 ** this.failures * (0.5 + Math.random());
    if (this.failures <= RESTARTS) this.reconnectTimer = setTimeout(() => this.open(), pause);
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

afterAction(({ type, isConnected }, store, before) => {
  if (store.getState().session.number !== before.session.number) SignalrHelper.forget();
  // The device is online again, or the app is in the foreground again.
  const isBack = type === SessionActionTypes.CONNECTION_CHANGED && isConnected;
  if (isBack || type === SessionActionTypes.APP_BECOME_ACTIVE) SignalrHelper.reconnect();
});
