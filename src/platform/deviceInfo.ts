import Constants from 'expo-constants';
import * as Device from 'expo-device';
import { PixelRatio, Platform } from 'react-native';

const { name = '', version = '', ios, android } = Constants.expoConfig ?? {};
const isIos = Platform.OS === 'ios';
const buildNumber = String((isIos ? ios?.buildNumber : android?.versionCode) ?? '');

/**
 * Facts about the device and the installed app. Unknown values are empty texts. On Android, `maxMemory` is set a moment
 * later.
 */
export function collectDeviceInfo() {
  const info = {
    apiLevel: Device.platformApiLevel ?? '',
    brand: Device.brand ?? '',
    carrier: '',
    deviceCountry: '',
    deviceId: Device.modelId ?? '',
    uniqueId: '',
    deviceLocale: '',
    deviceName: Device.deviceName ?? '',
    firstInstallTime: '',
    fontScale: PixelRatio.getFontScale(),
    freeDiskStorage: '',
    storageSize: '',
    lastUpdateTime: '',
    manufacturer: Device.manufacturer ?? '',
    maxMemory: '' as number | '',
    totalMemory: Device.totalMemory ?? '',
    model: Device.modelName ?? '',
    readableVersion: buildNumber ? `${version}.${buildNumber}` : version,
    serialNumber: '',
    systemName: Device.osName ?? '',
    systemVersion: Device.osVersion ?? '',
    timezone: '',
    isTablet: Device.deviceType === Device.DeviceType.TABLET,
    isEmulator: !Device.isDevice,
    appConfig: {},
    appName: name,
    buildNumber,
    bundleId: (isIos ? ios?.bundleIdentifier : android?.package) ?? '',
    appVersion: version,
  };
  const keepMaxMemory = (bytes: number) => {
    info.maxMemory = bytes;
  };
  if (Platform.OS === 'android') Device.getMaxMemoryAsync().then(keepMaxMemory, () => {});
  return info;
}
export type DeviceInfo = ReturnType<typeof collectDeviceInfo>;
