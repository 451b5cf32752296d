import AsyncStorage from '@react-native-async-storage/async-storage';
import { Platform } from 'react-native';
import { randomId } from './randomId';

export interface PushNotification {
  /** The server's data in the notification (`PushPayload` in `core/push/pageOfPush.ts`). */
  additionalData?: Record<string, any> | null;
}
type OpenedHandler = (notification?: PushNotification) => void;

/**
 * Push messages. The setting `PUSH_APP_ID` switches them on. The platform's server sends a notification to the vendor,
 * with the ID of the device. The vendor's package shows it, also while the app is in the foreground. The server must know
 * the vendor: see `ThirdPusherType` in `core/push/NotificationHelper.ts`.
 */
export interface PushService {
  /** Called when the app starts. If `appId` is empty, the service stays off, and `getDeviceId` returns undefined. */
  init(appId: string): void;
  /** Asks the user whether notifications may show. */
  promptForPermission(): void;
  /** `handler` gets every tapped notification, including those that were tapped before it was set. */
  setOpenedHandler(handler?: OpenedHandler): void;
  /**
   * The vendor's ID of this device, also while notifications are off. The app asks once after each sign-in and at each
   * start, so wait until the vendor has assigned an ID. The app then registers it with the platform's server.
   */
  getDeviceId(): Promise<string | undefined>;
  /** After a sign-out, the device must show no notifications, because the next user may be somebody else. */
  setEnabled(isEnabled: boolean): void;
}

const DEVICE_ID = 'PUSH_DEVICE_ID';
const TAP_EVENT = 'notificationTap';

/**
 * Stands in for the vendor. No notifications arrive, but a tap can be simulated in the browser:
 * `dispatchEvent(new CustomEvent('notificationTap', { detail: { type: 1, extraData: { id: 5 } } }))`
 */
class LocalPushService implements PushService {
  private appId = '';
  private handler?: OpenedHandler;
  private waiting: PushNotification[] = [];

  init(appId: string): void {
    this.appId = appId;
    if (Platform.OS !== 'web') return;
    window.addEventListener(TAP_EVENT, event => this.tap((event as CustomEvent).detail));
  }

  promptForPermission(): void {}

  setOpenedHandler(handler?: OpenedHandler): void {
    this.handler = handler;
    if (handler) for (const notification of this.waiting.splice(0)) handler(notification);
  }

  async getDeviceId(): Promise<string | undefined> {
    if (!this.appId) return undefined;
    const known = await AsyncStorage.getItem(DEVICE_ID);
    if (known) return known;
    const id = randomId();
    await AsyncStorage.setItem(DEVICE_ID, id);
    return id;
  }

  setEnabled(): void {}

  /** Simulates a tap on a notification. A real service doesn't need this. */
  tap(additionalData?: Record<string, any> | null): void {
    if (this.handler) this.handler({ additionalData });
    else this.waiting.push({ additionalData });
  }
}

export const pushService: PushService & Pick<LocalPushService, 'tap'> = new LocalPushService();
