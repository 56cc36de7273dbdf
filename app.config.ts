import type { ExpoConfig } from 'expo/config';
import {
  AndroidConfig,
  CodeGenerator,
  withAndroidManifest,
  withAndroidStyles,
  withGradleProperties,
  withMainActivity,
  withMainApplication,
} from 'expo/config-plugins';

const { EXPO_PUBLIC_WECHAT_APP_ID, EXPO_PUBLIC_WECHAT_UNIVERSAL_LINK, EXPO_UPDATES_URL } = process.env;
const { EXPO_PUBLIC_API_BASE, UPDATES_CERTIFICATE, PUSH_PROJECT_ID, GOOGLE_SERVICES_FILE } = process.env;

/** Lets the system hand the app every link under this address. */
function linksUnder(address: string) {
  const { host, pathname } = new URL(address);
  const data = [{ scheme: 'https', host, pathPrefix: pathname }];
  return { action: 'VIEW', autoVerify: true, category: ['BROWSABLE', 'DEFAULT'], data };
}

// The template and the libraries declare more permissions than the app has a use for.
const unusedPermissions = [
  'SYSTEM_ALERT_WINDOW',
  'VIBRATE',
  'RECEIVE_BOOT_COMPLETED',
  'ACCESS_WIFI_STATE',
].map((name) => `android.permission.${name}`);

const { BuildProperties, Manifest, Styles } = AndroidConfig;

/** What the generated manifest lacks. */
function withOwnManifest(app: ExpoConfig) {
  // Android refuses plain http unless the manifest allows it. Without a base the app talks to the stand-in.
  const isHttp = !EXPO_PUBLIC_API_BASE || new URL(EXPO_PUBLIC_API_BASE).protocol === 'http:';
  return withAndroidManifest(app, (config) => {
    const application = Manifest.getMainApplicationOrThrow(config.modResults);
    application.$['android:usesCleartextTraffic'] = isHttp ? 'true' : 'false';
    // Otherwise Firebase registers the phone at its first start, before anybody has agreed to it.
    Manifest.addMetaDataItemToMainApplication(application, 'firebase_messaging_auto_init_enabled', 'false');

    // After a change that is not listed here Android builds the app's window anew, and all is lost that was open in it.
    const { $: activity } = Manifest.getMainActivityOrThrow(config.modResults);
    const handled = activity['android:configChanges']?.split('|') ?? [];
    activity['android:configChanges'] = [
      ...new Set([...handled, 'fontScale', 'locale', 'layoutDirection']),
    ].join('|');
    // Otherwise, up to Android 10, another app can slip a window of its own into this one's task.
    activity['android:taskAffinity'] = '';
    return config;
  });
}

/** Puts lines of ours before the one that matches `anchor`, or `offset` lines further down. */
function insertLines(file: { contents: string }, anchor: RegExp, tag: string, newSrc: string, offset = 0) {
  const place = { src: file.contents, anchor, offset, comment: '//' };
  file.contents = CodeGenerator.mergeContents({ ...place, tag, newSrc }).contents;
}

const FORGET_ANSWERED_INTENT = `\
    if (savedInstanceState != null || (intent.flags and Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0) {
      setIntent(Intent(Intent.ACTION_MAIN))
    }`;

const KEEP_NEW_INTENT = `\
  override fun onNewIntent(intent: Intent) {
    setIntent(intent)
    super.onNewIntent(intent)
  }
`;

/**
 * Phones end apps in the background. At the return, Android starts the app with the link or notification that once
 * opened it, which was handled long ago, and only then hands over the one that was just pressed.
 */
function withOwnIntents(app: ExpoConfig) {
  const withActivity = withMainActivity(app, (config) => {
    const file = config.modResults;
    insertLines(file, /^import android\.os\.Bundle/, 'intent-import', 'import android.content.Intent');
    insertLines(file, /super\.onCreate\(/, 'answered-intent', FORGET_ANSWERED_INTENT);
    insertLines(file, /override fun onCreate\(/, 'new-intent', KEEP_NEW_INTENT);
    return config;
  });
  // While the start waits for the updates, every link that is handed over gets lost.
  return withGradleProperties(withActivity, (config) => {
    BuildProperties.updateAndroidBuildProperty(
      config.modResults,
      'EX_UPDATES_ANDROID_DELAY_LOAD_APP',
      'false',
    );
    return config;
  });
}

const CLIENT_IMPORTS = `\
import com.facebook.react.modules.network.OkHttpClientProvider
import expo.modules.appmetrics.networkrequests.NetworkRequestEventListener
import expo.modules.appmetrics.networkrequests.NetworkRequestInterceptor
import okhttp3.RequestBody
import okio.BufferedSink`;

const SEND_BODIES_ONCE = `\
    OkHttpClientProvider.setOkHttpClientFactory {
      OkHttpClientProvider.createClientBuilder()
        .addInterceptor(NetworkRequestInterceptor.instance)
        .eventListenerFactory(NetworkRequestEventListener.factory)
        .addInterceptor { chain ->
          val request = chain.request()
          val body = request.body?.let {
            object : RequestBody() {
              override fun contentType() = it.contentType()
              override fun contentLength() = it.contentLength()
              override fun writeTo(sink: BufferedSink) = it.writeTo(sink)
              override fun isOneShot() = true
            }
          }
          chain.proceed(request.newBuilder().method(request.method, body).build())
        }
        .build()
    }`;

/**
 * When a connection breaks, Android's HTTP client sends a request again by itself, an order too, unless its body says
 * that it can be read only once. The metrics set a client of their own at the start: this one comes after it, and has
 * their two observers.
 */
const withBodiesSentOnce = (app: ExpoConfig) =>
  withMainApplication(app, (config) => {
    const file = config.modResults;
    insertLines(file, /^import expo\.modules\.ApplicationLifecycle/, 'client-imports', CLIENT_IMPORTS);
    insertLines(file, /LifecycleDispatcher\.onApplicationCreate\(/, 'send-once', SEND_BODIES_ONCE, 1);
    return config;
  });

/** In dark mode some makers' systems recolour every app that does not forbid it, QR codes and photos included. */
const withOwnColors = (app: ExpoConfig) =>
  withAndroidStyles(app, (config) => {
    config.modResults = Styles.assignStylesValue(config.modResults, {
      add: true,
      parent: Styles.getAppThemeGroup(),
      name: 'android:forceDarkAllowed',
      value: 'false',
      targetApi: '29',
    });
    return config;
  });

const launcherIcon = { image: './assets/adaptive-icon.png', backgroundColor: '#2563FF' };
const notifications = {
  icon: './assets/notification-icon.png',
  color: '#2563FF',
  // The one that src/lib/device/notifications.ts opens.
  defaultChannel: 'expo_notifications_fallback_notification_channel',
};
const iconFont = {
  fontFamily: 'ionicons',
  fontDefinitions: [
    {
      path: 'node_modules/@expo/vector-icons/build/vendor/react-native-vector-icons/Fonts/Ionicons.ttf',
      weight: 400,
    },
  ],
};

const config: ExpoConfig = {
  name: 'Ralvo',
  slug: 'ralvo',
  scheme: EXPO_PUBLIC_WECHAT_APP_ID ? ['ralvoapp', EXPO_PUBLIC_WECHAT_APP_ID] : 'ralvoapp',
  version: '1.0.0',
  // The app looks for updates by itself, once its terms are accepted. This is for a version that crashes before.
  updates: {
    url: EXPO_UPDATES_URL,
    checkAutomatically: 'ON_ERROR_RECOVERY',
    ...(UPDATES_CERTIFICATE && {
      codeSigningCertificate: UPDATES_CERTIFICATE,
      codeSigningMetadata: { keyid: 'main', alg: 'rsa-v1_5-sha256' },
    }),
  },
  ...(EXPO_UPDATES_URL && { runtimeVersion: { policy: 'appVersion' } }),
  // Without any id, the metrics kit crashes the app at its start.
  extra: { eas: { projectId: PUSH_PROJECT_ID ?? '' } },
  icon: './assets/icon.png',
  platforms: ['android', 'web'],
  userInterfaceStyle: 'light',
  android: {
    package: 'app.ralvo.mobile',
    versionCode: 1,
    // A backup would hold only what belongs to this one installation: what was asked there, and its ids.
    allowBackup: false,
    googleServicesFile: GOOGLE_SERVICES_FILE,
    blockedPermissions: unusedPermissions,
    intentFilters: EXPO_PUBLIC_WECHAT_UNIVERSAL_LINK ? [linksUnder(EXPO_PUBLIC_WECHAT_UNIVERSAL_LINK)] : [],
    adaptiveIcon: {
      foregroundImage: launcherIcon.image,
      monochromeImage: launcherIcon.image,
      backgroundColor: launcherIcon.backgroundColor,
    },
  },
  web: { output: 'single', lang: 'zh-CN', favicon: './assets/favicon.png' },
  plugins: [
    ['expo-router', { asyncRoutes: { web: true, default: false }, sitemap: false }],
    // Without it Android shows the template's drawing while the app starts.
    ['expo-splash-screen', { ...launcherIcon, imageWidth: 288 }],
    // Under the name that the library looks for. Loaded later, icons would be missing from the first picture.
    ['expo-font', { android: { fonts: [iconFont] } }],
    ['expo-notifications', notifications],
    ['expo-observe', { consent: 'not-granted' }],
    'expo-secure-store',
    // The reasons are for systems that show an app's own; Android words its dialogs itself.
    ['expo-location', { locationWhenInUsePermission: '用于查找你附近的场馆并计算距离' }],
    ['expo-image-picker', { photosPermission: '用于从相册选择要上传的照片和视频' }],
    ['expo-audio', { microphonePermission: '用于发送语音消息和语音输入', enableBackgroundPlayback: false }],
  ],
  experiments: {
    reactCompiler: true,
    // Otherwise everything that any two routes share would be loaded at start.
    chunking: { mode: 'granular' },
  },
};

export default withOwnColors(withBodiesSentOnce(withOwnIntents(withOwnManifest(config))));
