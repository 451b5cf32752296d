import { AppState } from 'react-native';
import { type PushNotification, pushService } from '@/platform/pushService';
import { AppConfig } from '../AppConfig';
import { NavigationAction, NavigationService, type NavParams } from '../navigation/NavigationService';
import { type RouteName, Routes } from '../navigation/Routes';
import { isAppLoaded } from '../splash/appLoaded';
import { pageOfPush } from './pageOfPush';
import {
  deleteMessagesOfOthers,
  getStoredNotificationMessageList,
  setNotificationMessageListData,
  setStoreNotificationMessageData,
} from './storedMessages';

/** The push vendors that the server knows; this app uses the first. */
const ThirdPusherType = { ONE_SIGNAL: 0, J_PUSH: 1 } as const;
/** What the server wants to hear from every device, Android's too. */
const APP_TYPE = 'ios';
const RETRY_DELAY = 500;

type Register = (pusherType: number, deviceId: string, appId: string, appType: string) => void;

/** Changes with each subscription and its end, so that a late answer of the push service is dropped. */
let subscription = 0;

/** Over what is open, which may be a form that has been begun; only one chat takes the place of another. */
function open(route: RouteName, navParams?: NavParams): void {
  const { chat } = Routes.app.conversation;
  const isNextChat = route === chat && NavigationService.getCurrentScreenRouterName() === chat;
  if (isNextChat) NavigationService.navigateToPage(route, navParams);
  else NavigationService.navigateByAction(NavigationAction.PUSH, route, navParams);
}

function openPage(notification?: PushNotification): void {
  const page = pageOfPush(notification?.additionalData);
  if (!page) return;
  const openWhenReady = () => {
    if (AppState.currentState === 'active' && isAppLoaded()) open(...page);
    else setTimeout(openWhenReady, RETRY_DELAY);
  };
  openWhenReady();
}

/** The app's link to the push service, and the messages that the member has read on this device. */
export const NotificationHelper = {
  /** What this device was last registered with. It outlives a sign-out, whose unregistration may have to be repeated. */
  registration: {} as { pusherType?: number; deviceId?: string },

  /** Belongs to the start, so that a notification tapped before anybody is known waits for the sign-in. */
  initialize: () => pushService.init(AppConfig.PUSH_APP_ID),

  /** Belongs to every sign-in: `register` tells the server that this device is now the member's. */
  async subscribe(register: Register): Promise<void> {
    const own = ++subscription;
    pushService.promptForPermission();
    pushService.setOpenedHandler(openPage);
    const deviceId = await pushService.getDeviceId().catch(() => undefined);
    if (!deviceId || own !== subscription) return;
    this.registration = { pusherType: ThirdPusherType.ONE_SIGNAL, deviceId };
    register(ThirdPusherType.ONE_SIGNAL, deviceId, AppConfig.PREMIUM_APP_ID, APP_TYPE);
    pushService.setEnabled(true);
  },

  /** Belongs to every sign-out: from now on nothing that the server sends or has sent shows on this device. */
  unsubscribe(): void {
    subscription++;
    pushService.setOpenedHandler(undefined);
    pushService.setEnabled(false);
  },

  deleteMessagesOfOthers,
  getStoredNotificationMessageList,
  setStoreNotificationMessageData,
  setNotificationMessageListData,
};
