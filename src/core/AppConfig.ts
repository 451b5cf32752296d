import Constants from 'expo-constants';

interface DfpPlace {
  adUnitID: string;
  amazonUUID: string;
}

/** How the ad vendors know this app and its places for ads. */
export interface AdIds {
  sdkKey?: string;
  amazonAppKey?: string;
  adMobAppOpen?: string;
  banner?: string;
  bannerAmazonSlotId?: string;
  mrec?: string;
  mrecAmazonSlotId?: string;
  native?: string;
  interstitial?: string;
  interstitialAmazonSlotId?: string;
  appOpen?: string;
  dfpContent?: DfpPlace;
  dfpBottom?: DfpPlace;
  videoCustomerId?: string;
  videoPlayerId?: string;
}

export interface AppSettings {
  /** The API host. Empty in the browser: the API then answers on the page's own address. */
  APP_SERVICE_BASE: string;
  /** The web site host: uploads, payment pages and a few web pages. */
  SITE_BASE: string;
  SITE_DOMAIN: string;
  /** Further hosts whose members' QR codes are ours, parted by commas. */
  MEMBER_QR_HOSTS: string;
  /** The web site of whoever gives the bracket challenge's prizes. */
  SPONSOR_SITE_BASE: string;
  /** The hosts that members use: the app says so when it talks to others. */
  PRODUCTION_SERVICE_BASE: string;
  PRODUCTION_SITE_BASE: string;
  APP_CLIENT_ID: string;
  APP_CLIENT_SECRET: string;
  APP_CLIENT_VERSION: string;
  APP_CLIENT_BUILD: string;
  SESSION_STORAGE_KEY: string;
  /** The link that started the app, once it has been handled. */
  INITIAL_URL: string;
  APP_ADS_TYPE: string;
  APP_ADS_REFRESH_INTERVAL: number;
  APP_ENABLE_STICKY_ADS: boolean;
  AD_UNITS?: { ios?: AdIds; android?: AdIds };
  /** The platform's own app in the stores, which video ads are booked for. */
  MAIN_APPLE_APP_ID: string;
  MAIN_GOOGLE_PACKAGE_NAME: string;
  APPLE_APP_ID: string;
  GOOGLE_APP_PACKAGE_NAME: string;
  APP_NAME: string;
  /** The build is one school's own app: that school is used wherever others would be chosen. */
  IS_PREMIUM_APP: boolean;
  PREMIUM_APP_SCHOOL_ID: string;
  PREMIUM_APP_ID: string;
  IMAGII_DISABLED: boolean;
  IS_APP_UNDER_REVIEW: boolean;
  APPLE_SIGN_IN_WEB_ID: string;
  FACEBOOK_CLIENT_ID: string;
  RECAPTCHA_SITE_KEY: string;
  RECAPTCHA_BASE_URL: string;
  PUSH_APP_ID: string;
  /** The survey vendor's name for this app, on iOS and on Android. */
  POLLFISH_API_KEY: string;
  POLLFISH_API_ANDROID_KEY: string;
  IS_WHITE_BACKGROUND: boolean;
  SHOW_VIDEO_ADS_IN_APP: boolean;
}

const build = (Constants.expoConfig?.extra ?? {}) as Partial<AppSettings>;
const ownAddress = typeof window === 'undefined' ? '' : (window.location?.origin ?? '');

/** The settings of this build; the server's start-up settings are merged into it. */
export const AppConfig = {
  SESSION_STORAGE_KEY: 'SESSION_STORAGE_KEY',
  INITIAL_URL: '',
  APP_ADS_REFRESH_INTERVAL: 20,
  IS_PREMIUM_APP: true,
  IMAGII_DISABLED: true,
  IS_APP_UNDER_REVIEW: true,
  IS_WHITE_BACKGROUND: false,
  MEMBER_QR_HOSTS: '',
  ...build,
  APP_SERVICE_BASE: build.APP_SERVICE_BASE || ownAddress,
} as AppSettings;

export function updateAppConfig(settings: Partial<AppSettings>): void {
  Object.assign(AppConfig, settings);
}
