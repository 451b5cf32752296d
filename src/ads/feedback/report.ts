import { AppConfig, type AppSettings } from '@/core/AppConfig';
import { convertSnakeCaseKeysToCamelCase } from '@/core/utils';
import type { DeviceInfo } from '@/platform/deviceInfo';

export interface AppFeedbackReport {
  /** 1 to 5 stars, or -1 for "maybe later". */
  rating: number;
  feedbackContent: string;
  reportDate: string;
  extraDeviceInfo: string;
  device?: string;
  oS?: string;
  appVersion: string;
}

/** The settings that a report contains. None of them may be a secret. */
const SETTINGS = [
  'APP_SERVICE_BASE',
  'SITE_BASE',
  'APP_CLIENT_ID',
  'APP_CLIENT_VERSION',
  'APP_CLIENT_BUILD',
  'FACEBOOK_CLIENT_ID',
  'SESSION_STORAGE_KEY',
  'APP_ADS_TYPE',
  'APPLE_APP_ID',
  'GOOGLE_APP_PACKAGE_NAME',
  'APP_NAME',
  'IS_PREMIUM_APP',
  'PREMIUM_APP_SCHOOL_ID',
  'APP_ADS_REFRESH_INTERVAL',
  'PREMIUM_APP_ID',
  'IMAGII_DISABLED',
  'IS_APP_UNDER_REVIEW',
  'APP_ENABLE_STICKY_ADS',
  'APPLE_SIGN_IN_WEB_ID',
  'RECAPTCHA_BASE_URL',
  'IS_WHITE_BACKGROUND',
  'SHOW_VIDEO_ADS_IN_APP',
] as const satisfies (keyof AppSettings)[];

function generateExtraDeviceInfo(info: DeviceInfo) {
  const settings = {
    ...Object.fromEntries(SETTINGS.map(name => [name, AppConfig[name]])),
    // Without the link's parameters, such as a sign-in token.
    INITIAL_URL: AppConfig.INITIAL_URL.replace(/[?#].*/s, ''),
  };
  return JSON.stringify({ ...info, appConfig: convertSnakeCaseKeysToCamelCase(settings) });
}

function generateSingleInfo({ brand, model, systemName, systemVersion }: DeviceInfo) {
  const appVersion = `${AppConfig.APP_CLIENT_VERSION}(${AppConfig.APP_CLIENT_BUILD})`;
  if (!brand || !model || !systemName) return { appVersion };
  return { device: `${brand} - ${model}`, oS: `${systemName} - ${systemVersion}`, appVersion };
}

export const createReport = (rating: number, feedbackContent: string, info: DeviceInfo): AppFeedbackReport => ({
  rating,
  feedbackContent,
  reportDate: new Date().toISOString(),
  extraDeviceInfo: generateExtraDeviceInfo(info),
  ...generateSingleInfo(info),
});
