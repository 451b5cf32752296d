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
/** The server expects this value from all devices, also from Android. */
const APP_TYPE = 'ios';
const RETRY_DELAY = 500;

type Register = (pusherType: number, deviceId: string, appId: string, appType: string) => void;

/** Changes with each `subscribe` and `unsubscribe`, so that a late reply of the push service is dropped. */
let subscription = 0;

/** Opens the page above the visible one, which may be an unfinished form. Only a chat replaces another chat. */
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

/** Connects the app to the push service, and stores the messages that the member has read on this device. */
export const NotificationHelper = {
  /** How this device was last registered. Stays after a sign-out, in case it must be unregistered again. */
  registration: {} as { pusherType?: number; deviceId?: string },

  /** Call this at the start of the app. If nobody is signed in, a tapped notification waits for the sign-in. */
  initialize: () => pushService.init(AppConfig.PUSH_APP_ID),

  /** Call this after each sign-in. `register` tells the server that the device now belongs to this member. */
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

  /** Call this after each sign-out. Then this device shows no notifications, not even those sent before. */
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
