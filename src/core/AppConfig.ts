import Constants from 'expo-constants';

interface DfpPlace {
  adUnitID: string;
  amazonUUID: string;
}

/** The ad vendors' IDs of this app and of its ad slots. */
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
  /** The API's address. In the browser it may be left empty if the API has the same address as the page. */
  APP_SERVICE_BASE: string;
  /** The web site's address, for uploads, pictures, links in mails and a few web pages. */
  SITE_BASE: string;
  SITE_DOMAIN: string;
  /** Further hosts, separated by commas. QR codes with their addresses are accepted as members' codes, too. */
  MEMBER_QR_HOSTS: string;
  /** The web site of the bracket challenge's sponsor, who gives the prizes. */
  SPONSOR_SITE_BASE: string;
  /** The addresses of the production server. If the app uses others, its About page says so. */
  PRODUCTION_SERVICE_BASE: string;
  PRODUCTION_SITE_BASE: string;
  APP_CLIENT_ID: string;
  APP_CLIENT_SECRET: string;
  APP_CLIENT_VERSION: string;
  APP_CLIENT_BUILD: string;
  SESSION_STORAGE_KEY: string;
  /** The link that started the app. It is stored here so that it is handled only once. */
  INITIAL_URL: string;
  APP_ADS_TYPE: string;
  APP_ADS_REFRESH_INTERVAL: number;
  APP_ENABLE_STICKY_ADS: boolean;
  AD_UNITS?: { ios?: AdIds; android?: AdIds };
  /** The IDs of the platform's main app in the stores. Video ads are booked for that app. */
  MAIN_APPLE_APP_ID: string;
  MAIN_GOOGLE_PACKAGE_NAME: string;
  APPLE_APP_ID: string;
  GOOGLE_APP_PACKAGE_NAME: string;
  APP_NAME: string;
  /** This build is one school's own app. It uses that school where other builds let the user choose. */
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
  /** The survey vendor's keys for this app, on iOS and on Android. */
  POLLFISH_API_KEY: string;
  POLLFISH_API_ANDROID_KEY: string;
  IS_WHITE_BACKGROUND: boolean;
  SHOW_VIDEO_ADS_IN_APP: boolean;
}

const build = (Constants.expoConfig?.extra ?? {}) as Partial<AppSettings>;
const ownAddress = typeof window === 'undefined' ? '' : (window.location?.origin ?? '');

/** The settings of this build. At start-up, the server's settings are merged into them. */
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
