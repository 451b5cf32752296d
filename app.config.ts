import type { ExpoConfig } from 'expo/config';
import {
  AndroidConfig,
  CodeGenerator,
  withAndroidManifest,
  withGradleProperties,
  withMainActivity,
} from 'expo/config-plugins';
import { version as ownVersion } from './package.json';

/**
 * The build's settings. Each one can be set by an environment variable. With the defaults, the web app uses the sandbox
 * that serves it. A build for phones needs APP_SERVICE_BASE. If a vendor's key is empty, its service is off, unless
 * the server sends a key when the app starts.
 */
const setting = (name: string, fallback = '') => process.env[name] ?? fallback;

const build = Number(setting('APP_BUILD') || 1090);
const version = setting('APP_VERSION') || ownVersion;
const name = setting('APP_NAME', 'Toven Mark Rirodo Zor');
const bundleId = setting('APP_BUNDLE_ID', 'test.demo.tovenmark');
const isWhite = setting('IS_WHITE_BACKGROUND') === 'true';
const site = setting('SITE_BASE');
/** Mails and single sign-on link to this page of the site. On phones, such a link opens the app. */
const linkPage = site.startsWith('https:') ? new URL(`${site}/VoruDeVuz.aspx`) : undefined;

/** iOS shows these texts when it asks for permissions. */
const cameraPermission = `${name} uses the camera for photos that you take and to read codes.`;
const photosPermission = `${name} uses the photos that you choose.`;
const savePhotosPermission = `${name} keeps the photos that you take among your own.`;

const config: ExpoConfig = {
  name,
  slug: 'quelvaris',
  scheme: setting('APP_SCHEME', 'tovenmark'),
  version,
  orientation: 'portrait',
  userInterfaceStyle: 'light',
  platforms: ['ios', 'android', 'web'],
  icon: './assets/icon.png',
  ios: {
    bundleIdentifier: bundleId,
    buildNumber: String(build),
    usesAppleSignIn: true,
    associatedDomains: linkPage && [`applinks:${linkPage.hostname}`],
    // Only for the start: after that, each page sets its own style.
    infoPlist: { UIStatusBarStyle: isWhite ? 'UIStatusBarStyleDefault' : 'UIStatusBarStyleLightContent' },
  },
  android: {
    package: setting('GOOGLE_APP_PACKAGE_NAME', bundleId),
    versionCode: build,
    intentFilters: linkPage && [
      {
        action: 'VIEW',
        autoVerify: true,
        data: [{ scheme: 'https', host: linkPage.hostname, path: linkPage.pathname }],
        category: ['BROWSABLE', 'DEFAULT'],
      },
    ],
    adaptiveIcon: { foregroundImage: './assets/adaptive-icon.png', backgroundColor: '#19589b' },
    // Some packages request these permissions for features that the app doesn't use.
    blockedPermissions: [
      'android.permission.ACCESS_WIFI_STATE',
      'android.permission.READ_MEDIA_VISUAL_USER_SELECTED',
      'android.permission.SYSTEM_ALERT_WINDOW',
    ],
  },
  web: { bundler: 'metro', output: 'single', favicon: './assets/favicon.png', lang: 'en' },
  plugins: [
    ['expo-splash-screen', { image: './assets/splash-icon.png', backgroundColor: '#19589b' }],
    ['expo-secure-store', { faceIDPermission: false }],
    ['expo-camera', { cameraPermission, microphonePermission: false, recordAudioAndroid: false }],
    ['expo-image-picker', { cameraPermission, photosPermission, microphonePermission: false }],
    ['expo-media-library', { photosPermission, savePhotosPermission, granularPermissions: [] }],
    'expo-apple-authentication',
    // Otherwise Android mirrors the pages if the phone's language is Arabic, although their texts are English.
    ['expo-localization', { supportsRTL: false }],
  ],
  updates: { url: setting('UPDATES_URL') || undefined, checkAutomatically: 'ON_LOAD' },
  runtimeVersion: { policy: 'appVersion' },
  extra: {
    APP_CLIENT_VERSION: version,
    APP_CLIENT_BUILD: String(build),
    APP_SERVICE_BASE: setting('APP_SERVICE_BASE'),
    SITE_BASE: site,
    SPONSOR_SITE_BASE: setting('SPONSOR_SITE_BASE'),
    SITE_DOMAIN: setting('SITE_DOMAIN', 'demo.test'),
    MEMBER_QR_HOSTS: setting('MEMBER_QR_HOSTS', 'quelvaris.test,staging.quelvaris.test'),
    PRODUCTION_SERVICE_BASE: setting('PRODUCTION_SERVICE_BASE'),
    PRODUCTION_SITE_BASE: setting('PRODUCTION_SITE_BASE'),
    APP_CLIENT_ID: setting('APP_CLIENT_ID', 'sandbox'),
    APP_CLIENT_SECRET: setting('APP_CLIENT_SECRET', 'sandbox-secret'),
    APP_NAME: name,
    IS_PREMIUM_APP: setting('IS_PREMIUM_APP', 'true') === 'true',
    IS_WHITE_BACKGROUND: isWhite,
    PREMIUM_APP_ID: setting('PREMIUM_APP_ID', 'tovenmark'),
    PREMIUM_APP_SCHOOL_ID: setting('PREMIUM_APP_SCHOOL_ID', '5a1d0000000000000000000000000001'),
    MAIN_APPLE_APP_ID: setting('MAIN_APPLE_APP_ID'),
    MAIN_GOOGLE_PACKAGE_NAME: setting('MAIN_GOOGLE_PACKAGE_NAME', bundleId),
    APPLE_APP_ID: setting('APPLE_APP_ID'),
    GOOGLE_APP_PACKAGE_NAME: setting('GOOGLE_APP_PACKAGE_NAME', bundleId),
    APPLE_SIGN_IN_WEB_ID: setting('APPLE_SIGN_IN_WEB_ID', 'sandbox'),
    FACEBOOK_CLIENT_ID: setting('FACEBOOK_CLIENT_ID', 'sandbox'),
    RECAPTCHA_SITE_KEY: setting('RECAPTCHA_SITE_KEY'),
    RECAPTCHA_BASE_URL: setting('RECAPTCHA_BASE_URL'),
    PUSH_APP_ID: setting('PUSH_APP_ID'),
    POLLFISH_API_KEY: setting('POLLFISH_API_KEY', 'sandbox'),
    POLLFISH_API_ANDROID_KEY: setting('POLLFISH_API_ANDROID_KEY', 'sandbox'),
    APP_ADS_TYPE: setting('APP_ADS_TYPE', 'admob'),
    APP_ENABLE_STICKY_ADS: setting('APP_ENABLE_STICKY_ADS') === 'true',
    SHOW_VIDEO_ADS_IN_APP: setting('SHOW_VIDEO_ADS_IN_APP') === 'true',
    AD_UNITS: JSON.parse(setting('AD_UNITS', '{}')),
  },
};

const GRADLE = {
  // Android's plain storage holds only 6 MB by default. A week's games of a large school need more.
  AsyncStorage_db_size_in_MB: '50',
  // No test shows what minifying breaks. Before this is turned on, somebody has to try such a build on a phone.
  'android.enableMinifyInReleaseBuilds': 'false',
  // A release build needs more memory than the default.
  'org.gradle.jvmargs': '-Xmx4096m -XX:MaxMetaspaceSize=1024m',
};

const withGradleSettings = withGradleProperties(config, build => {
  const { updateAndroidBuildProperty } = AndroidConfig.BuildProperties;
  for (const [name, value] of Object.entries(GRADLE)) updateAndroidBuildProperty(build.modResults, name, value);
  return build;
});

/**
 * Makes sure that the app opens each link once. When the app's code starts, it asks Android for the activity's link.
 * - `onNewIntent`: a link that arrives before that must replace the activity's first one.
 * - `onCreate`: an activity that is restored, or opened from the recent apps, still has its old link, which is removed.
 */
const withNewestLink = withMainActivity(withGradleSettings, build => {
  const add = (tag: string, anchor: RegExp, offset: number, newSrc: string) => {
    const src = build.modResults.contents;
    const { contents } = CodeGenerator.mergeContents({ src, newSrc, tag, anchor, offset, comment: '  //' });
    build.modResults.contents = contents;
  };
  add(
    'newest-link',
    /^class MainActivity/,
    1,
    `  override fun onNewIntent(intent: android.content.Intent) {
    setIntent(intent)
    super.onNewIntent(intent)
  }
`,
  );
  add(
    'old-link',
    /super\.onCreate\(/,
    0,
    `    val isFromHistory = (intent.flags and android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0
    if (savedInstanceState != null || isFromHistory) intent = android.content.Intent()`,
  );
  return build;
});

/**
 * When a card reader is plugged in or wakes up, Android finds new navigation keys, and would restart the activity. With
 * this setting the app keeps running.
 */
export default withAndroidManifest(withNewestLink, build => {
  const { $: activity } = AndroidConfig.Manifest.getMainActivityOrThrow(build.modResults);
  const changes = new Set(activity['android:configChanges']?.split('|'));
  activity['android:configChanges'] = [...changes.add('navigation')].join('|');
  return build;
});
