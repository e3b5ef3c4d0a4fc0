const { cpSync } = require('node:fs');
const path = require('node:path');
const {
  withAppBuildGradle,
  withDangerousMod,
  withGradleProperties,
  withMainActivity,
  withMainApplication,
} = require('expo/config-plugins');

/**
 * Fonts that are embedded in the phone apps. src/theme/typefaces.ts uses these names. On iOS, the name comes from the
 * font file itself. Browsers load their fonts from public/fonts.
 */
const fonts = {
  'DMSans-Regular': 'dm-sans/400Regular/DMSans_400Regular',
  'DMSans-Medium': 'dm-sans/500Medium/DMSans_500Medium',
  'DMSans-SemiBold': 'dm-sans/600SemiBold/DMSans_600SemiBold',
  'DMSans-Bold': 'dm-sans/700Bold/DMSans_700Bold',
  'Inter-Regular': 'inter/400Regular/Inter_400Regular',
  'Inter-Medium': 'inter/500Medium/Inter_500Medium',
  'Inter-SemiBold': 'inter/600SemiBold/Inter_600SemiBold',
  'Inter-Bold': 'inter/700Bold/Inter_700Bold',
  'PlusJakartaSans-Regular': 'plus-jakarta-sans/400Regular/PlusJakartaSans_400Regular',
  'PlusJakartaSans-Medium': 'plus-jakarta-sans/500Medium/PlusJakartaSans_500Medium',
  'PlusJakartaSans-SemiBold': 'plus-jakarta-sans/600SemiBold/PlusJakartaSans_600SemiBold',
  'PlusJakartaSans-Bold': 'plus-jakarta-sans/700Bold/PlusJakartaSans_700Bold',
  'CormorantGaramond-Medium': 'cormorant-garamond/500Medium/CormorantGaramond_500Medium',
  'CormorantGaramond-LightItalic': 'cormorant-garamond/300Light_Italic/CormorantGaramond_300Light_Italic',
  'SourceSerif4-Regular': 'source-serif-4/400Regular/SourceSerif4_400Regular',
  'SourceSerif4-SemiBold': 'source-serif-4/600SemiBold/SourceSerif4_600SemiBold',
  'SourceSerif4-Italic': 'source-serif-4/400Regular_Italic/SourceSerif4_400Regular_Italic',
};
const fontFile = (font) => `node_modules/@expo-google-fonts/${font}.ttf`;

/** Hosts whose links open the app. There are none for the local service, which has no public address. */
const webOrigin = process.env.EXPO_PUBLIC_WEB_ORIGIN ?? '';
const webHost = webOrigin.startsWith('https://') && new URL(webOrigin).hostname.replace(/^www\./, '');
const linkHosts = webHost ? [webHost, `www.${webHost}`] : [];

/**
 * Paths of these hosts that open a screen of the app. All others open in the phone's browser, such as published pages,
 * shared chats and the last page of connecting an app.
 */
const linkPaths = [
  { path: '/' },
  ...['chat', 'recipe', 'meeting', 'project', 'context', 'artifact'].map((screen) => ({
    pathPrefix: `/${screen}/`,
  })),
  ...[
    'recipes',
    'marketplace',
    'discover-contexts',
    'library',
    'library-projects',
    'meetings',
    'projects',
    'notifications',
    'notification-settings',
    'profile',
  ].map((screen) => ({ path: `/${screen}` })),
];

/**
 * What iOS tells the user when it asks for a permission. Several plugins set the same texts, and would otherwise each
 * use their own wording.
 */
const reasons = {
  cameraPermission:
    'Take a photo to send, for your Library or for your profile, or show what you see in a voice conversation.',
  microphonePermission: 'Dictate a message, talk with the assistant, or record a meeting.',
  photosPermission:
    'Choose pictures to send, to add to your Library or a document, or to use as a logo or your profile photo.',
  savePhotosPermission: 'Pictures and videos that you choose to keep are saved to your photos.',
  locationWhenInUsePermission: 'Fill in where you are when a recipe asks for a place.',
  // The app never asks for this permission. But one of its packages could, so the App Store requires a reason.
  motionUsagePermission: 'Marrowtide doesn’t use your motion and fitness data.',
};
const { cameraPermission, microphonePermission, photosPermission } = reasons;

const androidPackage = 'app.marrowtide.mobile';

/** Must grow with every Android build that is released: the service uses it to ask users to update. */
const versionCode = Number(process.env.ANDROID_VERSION_CODE || 1);

/** Raises Android's limit for drafts and unsent work. By default it is 6 MB, beyond which every write fails. */
const withRoomForDrafts = (config) =>
  withGradleProperties(config, (project) => {
    project.modResults.push({ type: 'property', key: 'AsyncStorage_db_size_in_MB', value: '100' });
    return project;
  });

/** Adds the app's own Android classes to those that Expo generates. */
const withOwnClasses = (config) =>
  withDangerousMod(config, [
    'android',
    (project) => {
      const { projectRoot, platformProjectRoot } = project.modRequest;
      const classes = path.join(platformProjectRoot, 'app/src/main/java', ...androidPackage.split('.'));
      cpSync(path.join(projectRoot, 'native'), classes, { recursive: true });
      return project;
    },
  ]);

const OWN_IMPORTS = `import android.content.Intent
import android.content.res.Configuration
import androidx.core.view.WindowInsetsControllerCompat
`;
/**
 * Code that is added to Android's main activity: passes links and notifications on to the app, even if Android has
 * ended it and it is starting again.
 */
const NEW_INTENT = `
  /**
   * React Native reads the link that has opened the app from the intent. Expo's packages are told by the delegate, but
   * they receive nothing while the app is starting, so this tries again until they do.
   */
  override fun onNewIntent(intent: Intent) {
    setIntent(intent)
    val isReceived = reactActivityDelegate.onNewIntent(intent)
    if (!isReceived && !isDestroyed) window.decorView.postDelayed({ onNewIntent(intent) }, 20)
  }
`;
const COLOR_BAR = `
  /** React Native sets the colour of the navigation bar only when the activity starts. */
  override fun onConfigurationChanged(newConfig: Configuration) {
    super.onConfigurationChanged(newConfig)
    // Doesn't read newConfig, which has the system's theme: the user may have chosen another one for the app.
    val isDark = resources.configuration.uiMode and Configuration.UI_MODE_NIGHT_MASK == Configuration.UI_MODE_NIGHT_YES
    // Before Android 10, the bar has a fixed colour, on which these buttons would be invisible.
    if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.Q) {
      WindowInsetsControllerCompat(window, window.decorView).isAppearanceLightNavigationBars = !isDark
    }
  }
`;
const FORGET_OPENED = `// Ignores an old link or notification: Android passes it again after it has ended the app, and when the user
    // opens the app from the list of recent ones.
    val isOld = savedInstanceState != null || intent.flags and Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY != 0
    if (isOld) intent = Intent()
    `;

/** Returns a function that inserts text before `place` in a file that Expo generates. */
const createInserter = (project) => (text, place) => {
  const { contents, path: file } = project.modResults;
  if (!contents.includes(place)) throw new Error(`${file} has no "${place}" any more`);
  project.modResults.contents = contents.replace(place, text + place);
};

/**
 * Adds the library that contains the parent class of the view in PdfPagesPackage.java. The PDF package uses this
 * library too, but doesn't expose it.
 */
const withPdfPagesParent = (config) =>
  withAppBuildGradle(config, (project) => {
    createInserter(project)(
      'implementation("androidx.recyclerview:recyclerview:1.4.0")\n    ',
      'implementation("com.facebook.react:react-android")',
    );
    return project;
  });

const withHeadphones = (config) =>
  withMainApplication(config, (project) => {
    createInserter(project)('add(HeadphonesPackage())\n          ', '// Packages that cannot be autolinked');
    return project;
  });

const withOwnActivity = (config) =>
  withMainActivity(config, (project) => {
    const insertBefore = createInserter(project);
    insertBefore(OWN_IMPORTS, 'import android.os.Build\n');
    insertBefore(`${FORGET_OPENED}SwipeStrip.watch()\n    `, 'super.onCreate(null)');
    insertBefore(`${NEW_INTENT.trim()}\n\n  ${COLOR_BAR.trim()}\n\n  `, 'override fun onCreate(');
    return project;
  });

const updatesUrl = process.env.EXPO_PUBLIC_UPDATES_URL;

/** @type {import('expo/config').ExpoConfig} */
module.exports = {
  name: 'Marrowtide',
  slug: 'marrowtide',
  scheme: 'marrowtide',
  version: '1.0.0',
  orientation: 'portrait',
  icon: './assets/icon.png',
  userInterfaceStyle: 'automatic',
  backgroundColor: '#0C0A09',
  ios: {
    bundleIdentifier: 'app.marrowtide.mobile',
    supportsTablet: true,
    associatedDomains: linkHosts.map((host) => `applinks:${host}`),
  },
  android: {
    package: androidPackage,
    versionCode,
    // Without this file, no push notifications arrive.
    googleServicesFile: process.env.GOOGLE_SERVICES_FILE || undefined,
    // A backup would copy the user's drafts and chats to the system's backup storage.
    allowBackup: false,
    permissions: ['android.permission.REQUEST_INSTALL_PACKAGES'],
    // Packages request these permissions, but the app uses nothing that needs them.
    blockedPermissions: [
      'android.permission.ACCESS_WIFI_STATE',
      'android.permission.BLUETOOTH',
      'android.permission.RECEIVE_BOOT_COMPLETED',
      'android.permission.READ_MEDIA_VISUAL_USER_SELECTED',
      'android.permission.SYSTEM_ALERT_WINDOW',
      'com.google.android.finsky.permission.BIND_GET_INSTALL_REFERRER_SERVICE',
    ],
    intentFilters: linkHosts.map((host) => ({
      action: 'VIEW',
      autoVerify: true,
      data: linkPaths.map((paths) => ({ scheme: 'https', host, ...paths })),
      category: ['BROWSABLE', 'DEFAULT'],
    })),
    adaptiveIcon: {
      foregroundImage: './assets/adaptive-icon.png',
      monochromeImage: './assets/adaptive-icon.png',
      backgroundColor: '#D2703F',
    },
  },
  web: { bundler: 'metro', output: 'single' },
  // The app decides by itself when to check for an update.
  updates: updatesUrl ? { url: updatesUrl, checkAutomatically: 'NEVER' } : { enabled: false },
  runtimeVersion: { policy: 'appVersion' },
  plugins: [
    ['expo-router', { root: 'src/app', sitemap: false }],
    [
      'expo-media-library',
      {
        photosPermission,
        savePhotosPermission: reasons.savePhotosPermission,
        // From Android 13 on, saving a picture needs no permission, but saving audio does.
        granularPermissions: ['audio'],
      },
    ],
    ['expo-image-picker', { cameraPermission, microphonePermission, photosPermission }],
    ['expo-camera', { cameraPermission, microphonePermission, barcodeScannerEnabled: false }],
    [
      'expo-location',
      {
        locationWhenInUsePermission: reasons.locationWhenInUsePermission,
        locationAlwaysAndWhenInUsePermission: false,
        locationAlwaysPermission: false,
        motionUsagePermission: reasons.motionUsagePermission,
      },
    ],
    // Recording a meeting continues while the phone is locked. Playback stops when the app is in the background.
    [
      'expo-audio',
      { microphonePermission, enableBackgroundRecording: true, enableBackgroundPlayback: false },
    ],
    // The app uses this package only for uncompressed audio, which needs no FFmpeg.
    [
      'react-native-audio-api',
      { androidForegroundService: false, androidPermissions: [], disableFFmpeg: true },
    ],
    ['@config-plugins/react-native-webrtc', { cameraPermission, microphonePermission }],
    ['expo-notifications', { icon: './assets/notification-icon.png', color: '#D2703F' }],
    ['expo-splash-screen', { image: './assets/splash-icon.png', imageWidth: 72, backgroundColor: '#0C0A09' }],
    [
      'expo-font',
      {
        ios: { fonts: Object.values(fonts).map(fontFile) },
        android: {
          fonts: Object.entries(fonts).map(([fontFamily, font]) => ({
            fontFamily,
            fontDefinitions: [{ path: fontFile(font), weight: 400 }],
          })),
        },
      },
    ],
    withRoomForDrafts,
    withOwnClasses,
    withPdfPagesParent,
    withHeadphones,
    withOwnActivity,
  ],
  experiments: { reactCompiler: true, typedRoutes: true },
};
