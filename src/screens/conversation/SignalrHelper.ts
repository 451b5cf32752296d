import { ApiService } from '@/core/api/ApiService';
import { pollWhileVisible } from '@/core/screens/pollWhileVisible';
import { SessionActionTypes } from '@/core/session/actionTypes';
import { CommonService } from '@/core/session/CommonService';
import { afterAction, StoreManager } from '@/core/store/StoreManager';
import { type HubConnection, type HubProxy, hubConnection } from '@/platform/hubConnection';
import { HUB_NOTICES, reconnected } from './hubNotices';

/** How often in a row a failed connection is opened anew, each time after a longer pause. */
const RESTARTS = 5;
const PAUSE = 1000;
const MINUTE = 60_000;
/** How often others are told of something, a pause after each failure, before it is given up. */
const TRIES = 30;

/** The member's live connection: tells the chat what others do, and others what happens in the chat. */
class ConversationHub {
  /** How many open pages want the connection. */
  private users = 0;
  private state: 'idle' | 'opening' | 'started' = 'idle';
  /** What others have yet to hear of, the oldest first. */
  private notices: { method: string; details: string[]; tries: number }[] = [];
  private connection?: HubConnection;
  private hub?: HubProxy;
  private failures = 0;
  private restart?: ReturnType<typeof setTimeout>;
  private attempt = 0;

  /** A page that needs the connection opens; it ends with as many calls of `attemptStop`. */
  initialize(): void {
    this.users++;
    this.reconnect();
  }

  attemptStop(): void {
    this.users = Math.max(this.users - 1, 0);
    this.closeUnneeded();
  }

  /** Nobody is told in the name of a member who has signed out. */
  forget(): void {
    this.notices = [];
    this.closeUnneeded();
  }

  private get isNeeded(): boolean {
    return this.users > 0 || this.notices.length > 0;
  }
  private closeUnneeded(): void {
    if (!this.isNeeded) this.close();
  }

  /** Begins anew where the connection was given up or waits for its next try; otherwise it stands, or is on its way. */
  reconnect(): void {
    if (!this.isNeeded || this.state !== 'idle') return;
    this.failures = 0;
    this.open();
  }

  /** Nobody tells of a connection that can be had again: a page that shows what comes by it asks as long as it is seen. */
  reconnectWhileVisible(navigation: unknown): () => void {
    return pollWhileVisible(
      navigation,
      () => this.reconnect(),
      () => MINUTE,
    );
  }

  /** Tells the others in a conversation, as soon as the connection stands. That somebody types is of the moment. */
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

  /** One after the other, so that nobody hears of a removal before the message. */
  private sendNextNotice(): void {
    const [notice] = this.notices;
    const { connection } = this;
    if (!notice) {
      this.closeUnneeded();
      return;
    }
    /** Another connection begins by itself with what is left. */
    const stands = () => connection === this.connection && this.state === 'started';
    const goOn = (isTold: boolean) => {
      if (!stands()) return;
      if (isTold || ++notice.tries === TRIES) this.notices = this.notices.filter(one => one !== notice);
      if (isTold) this.sendNextNotice();
      else setTimeout(() => stands() && this.sendNextNotice(), PAUSE);
    };
    this.hub!.invoke(notice.method, ...notice.details)
      .done(() => goOn(true))
      .fail(() => goOn(false));
  }

  private open(): void {
    const attempt = this.close();
    this.state = 'opening';
    const retry = () => attempt === this.attempt && this.openLater();
    CommonService.generateSignalrAccessToken(
      token =>
        hubConnection(ApiService.baseUrl, token).then(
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
    try {
      connection?.stop();
    } catch {
      // While it connects by long polling, its client stops and then fails.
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
    connection.disconnected(() => isCurrent() && this.openLater());
    connection.start({ withCredentials: false }).done(() => {
      if (!isCurrent()) return;
      this.state = 'started';
      this.failures = 0;
      // Whatever was loaded before is of a moment from which on nobody listened.
      StoreManager.getStore().dispatch(reconnected());
      this.sendNextNotice();
    });
  }

  private openLater(): void {
    this.state = 'idle';
    this.failures++;
    // A hub that has restarted isn't asked by everybody at once.
    const pause = PAUSE * 2 ** this.failures * (0.5 + Math.random());
    if (this.failures <= RESTARTS) this.restart = setTimeout(() => this.open(), pause);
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
  // The device has reception again, or its owner looks at the app again.
  const isBack = type === SessionActionTypes.CONNECTION_CHANGED && isConnected;
  if (isBack || type === SessionActionTypes.APP_BECOME_ACTIVE) SignalrHelper.reconnect();
});
