import { AppConfig } from '@/core/AppConfig';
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

const SECRET = /KEY|SECRET|TOKEN|PASSWORD/i;

/** The settings as the report shows them: without secrets, and without what a link carried, such as a sign-in token. */
function publicSetting(name: string, value: unknown): unknown {
  if (name === 'INITIAL_URL') return String(value).replace(/[?#].*/s, '');
  return SECRET.test(name) && name !== 'SESSION_STORAGE_KEY' ? undefined : value;
}

const generateExtraDeviceInfo = (info: DeviceInfo) => {
  const settings = JSON.parse(JSON.stringify(AppConfig, publicSetting));
  return JSON.stringify({ ...info, appConfig: convertSnakeCaseKeysToCamelCase(settings) });
};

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
