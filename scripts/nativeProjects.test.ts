/*
 * Generates the Android and iOS projects with Expo's prebuild in a temporary folder, then checks
 * the text of the generated files. `beforeAll` does this once and sets `project`, the folder in
 * which `read` looks up its paths. The tests share that folder and only look at it, so their order
 * doesn't matter. Some also read the source of installed packages through the linked
 * `node_modules`, because the app's native classes rely on details there, and an update that
 * changes these should fail here.
 */
import { execFileSync } from 'node:child_process';
import { cpSync, existsSync, mkdtempSync, readFileSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { swipeStrip } from '@/services/device/screen/swipeStrip.android';

let project: string;

const read = (file: string) => readFileSync(path.join(project, file), 'utf8');
/**
 * Returns the first group of each match, sorted and with duplicates, so expected lists must be in
 * sorted order too. The pattern needs the `g` flag, because `matchAll` throws without it.
 */
const all = (text: string, pattern: RegExp) =>
  [...text.matchAll(pattern)].map(([, found = '']) => found).sort();

/**
 * Covers the direct dependencies only. Packages without an Android manifest at this path are
 * skipped. `existsSync` looks from the working directory and `read` from `project`, but the link
 * makes both reach the same file.
 */
const packageManifests = () =>
  Object.keys(JSON.parse(read('package.json')).dependencies)
    .map((name) => `node_modules/${name}/android/src/main/AndroidManifest.xml`)
    .filter((file) => existsSync(file))
    .map(read)
    .join('');

beforeAll(() => {
  project = mkdtempSync(path.join(tmpdir(), 'marrowtide-native-'));
  // These paths are relative, so the tests must run from the folder that contains `package.json`.
  for (const file of ['package.json', 'app.config.js', 'react-native.config.js', 'assets', 'native']) {
    cpSync(file, path.join(project, file), { recursive: true });
  }
  writeFileSync(path.join(project, 'google-services.json'), '{}');
  // The generated project finds its packages through this link, as prebuild runs with
  // `--no-install`. The target is absolute because a relative one would be looked up from the
  // temporary folder.
  symlinkSync(path.resolve('node_modules'), path.join(project, 'node_modules'));
  const expo = path.resolve('node_modules/expo/bin/cli');
  execFileSync(process.execPath, [expo, 'prebuild', '--no-install'], {
    cwd: project,
    stdio: 'pipe',
    env: {
      ...process.env,
      CI: '1',
      EXPO_OFFLINE: '1',
      EXPO_NO_DOTENV: '1',
      EXPO_PUBLIC_WEB_ORIGIN: 'https://marrowtide.example',
      GOOGLE_SERVICES_FILE: './google-services.json',
      ANDROID_VERSION_CODE: '42',
    },
  });
}, 120_000);

// Removes the link to `node_modules` itself, not the packages behind it.
afterAll(() => rmSync(project, { recursive: true }));

test('the Android app requests only the permissions that it needs, and opens its links', () => {
  const manifest = read('android/app/src/main/AndroidManifest.xml');
  // The packages' manifests add permissions too, except for those that the app's removes.
  const requested = all(
    manifest + packageManifests(),
    /<uses-permission\s[^>]*"android\.permission\.(\w+)"/g,
  );
  // A removed permission also matches the pattern above, as its entry is a `uses-permission` tag
  // too. So it is in both lists, and the filter below drops it, even if a package requests it as
  // well.
  const removed = all(manifest, /"android\.permission\.(\w+)" tools:node="remove"/g);
  // Several packages may request the same permission, so the set keeps one of each. The expected
  // list is sorted at its end, which leaves it free to group permissions by purpose.
  expect([...new Set(requested)].filter((name) => !removed.includes(name))).toEqual(
    [
      'INTERNET',
      'VIBRATE',
      'CAMERA',
      'POST_NOTIFICATIONS',
      // For dictation, voice conversations and meetings, which are also recorded while the screen is locked.
      'RECORD_AUDIO',
      'MODIFY_AUDIO_SETTINGS',
      'FOREGROUND_SERVICE',
      'FOREGROUND_SERVICE_MICROPHONE',
      // For network changes and push notifications. Android doesn't ask the user about these.
      'ACCESS_NETWORK_STATE',
      'WAKE_LOCK',
      // For a recipe that asks for a place, and only while the app is in use.
      'ACCESS_COARSE_LOCATION',
      'ACCESS_FINE_LOCATION',
      // For picking photos, and for saving pictures and audio. The first and the last are only used up to Android 12.
      'READ_EXTERNAL_STORAGE',
      'READ_MEDIA_AUDIO',
      'WRITE_EXTERNAL_STORAGE',
      // An update may be a package that the user installs.
      'REQUEST_INSTALL_PACKAGES',
    ].sort(),
  );
  expect(all(manifest, /android:foregroundServiceType="([^"]+)"/g)).toEqual(['microphone']);
  expect(all(manifest, /android:allowBackup="(\w+)"/g)).toEqual(['false']);
  // Duplicates count here, so each scheme must occur exactly once. The hosts below are compared as
  // sets, because a host may be repeated for each path.
  expect(all(manifest, /<data android:scheme="([^"]+)"\/>/g)).toEqual(['https', 'marrowtide']);
  expect(new Set(all(manifest, /android:host="([^"]+)"/g))).toEqual(
    new Set(['marrowtide.example', 'www.marrowtide.example']),
  );
  // Follows Android's rules for links: `path` must equal the whole address, while `pathPrefix`
  // must only begin it. For example, `/` has to be claimed by an exact path, because as a prefix
  // it would also claim `/a/page`, which must stay in the browser.
  const claims = (address: string) =>
    all(manifest, /android:path="([^"]+)"/g).includes(address) ||
    all(manifest, /android:pathPrefix="([^"]+)"/g).some((start) => address.startsWith(start));
  expect(['/recipe/r1', '/chat/c1', '/library', '/'].filter(claims)).toHaveLength(4);
  // These open in the browser: published pages, shared chats and the last page of connecting an app.
  expect(['/a/page', '/share/chat', '/auth/composio/callback', '/signed-in.html'].filter(claims)).toEqual([]);
  // A filter that names no path would match the whole host.
  expect(manifest).not.toMatch(/android:host="[^"]+"\s*\/>/);
});

test('the Android app receives push notifications, and has an icon for them', () => {
  expect(read('android/app/google-services.json')).toBe('{}');
  expect(read('android/app/build.gradle')).toContain('com.google.gms.google-services');
  const icon = readFileSync(
    path.join(project, 'android/app/src/main/res/drawable-mdpi/notification_icon.png'),
  );
  // In a PNG, the width is the four bytes from offset 16, after the signature (8), the chunk's
  // length (4) and its type (4). At `mdpi`, one pixel is one dp, so this is an icon of 24 dp.
  expect(icon.readUInt32BE(16)).toBe(24);
});

test('the Android app can store more than 6 MB of drafts', () => {
  expect(read('android/gradle.properties')).toContain('AsyncStorage_db_size_in_MB=100');
});

test('neither app contains FFmpeg, which nothing uses', () => {
  expect(read('android/gradle.properties')).toContain('disableAudioapiFFmpeg=true');
  expect(read('ios/Podfile')).toContain("ENV['DISABLE_AUDIOAPI_FFMPEG'] = '1'");
});

test('Android uses the app’s own views for web pages, which refuse permissions, and for PDFs', () => {
  // Asks Expo's autolinking which classes it would link, so the result includes the effect of
  // `react-native.config.js` in the copied project.
  const linked = execFileSync(
    process.execPath,
    ['node_modules/expo-modules-autolinking/bin/expo-modules-autolinking.js']
      .map((file) => path.resolve(file))
      .concat('react-native-config', '--platform', 'android', '--json'),
    { cwd: project, encoding: 'utf8' },
  );
  const ownPackages = {
    'react-native-webview': 'WebPagesPackage',
    'react-native-pdf-renderer': 'PdfPagesPackage',
  };
  for (const [name, ownClass] of Object.entries(ownPackages)) {
    expect(JSON.parse(linked).dependencies[name].platforms.android).toMatchObject({
      packageImportPath: `import app.marrowtide.mobile.${ownClass};`,
      packageInstance: `new ${ownClass}()`,
    });
    // The space after the name makes sure that a class with a longer name doesn't match.
    expect(read(`android/app/src/main/java/app/marrowtide/mobile/${ownClass}.java`)).toContain(
      `class ${ownClass} `,
    );
  }
  // The app's PDF view overrides this method to catch the error that Android throws for a locked file.
  const pdfView = 'com/github/douglasjunior/reactNativePdfRenderer/modules/PdfRendererRecyclerView.java';
  expect(read(`node_modules/react-native-pdf-renderer/android/src/main/java/${pdfView}`)).toContain(
    'public void updateSource(File file) throws IOException',
  );
  // The app's PDF view is a `RecyclerView`. The PDF package uses this library too, but doesn't expose it.
  expect(read('android/app/build.gradle')).toMatch(
    /^\s*implementation\("androidx\.recyclerview:recyclerview:/m,
  );

  const ownClass = read('android/app/src/main/java/app/marrowtide/mobile/WebPagesPackage.java');
  const packageFolder =
    'node_modules/react-native-webview/android/src/main/java/com/reactnativecommunity/webview';
  const [client = '', manager = ''] = ['RNCWebChromeClient.java', 'RNCWebViewManagerImpl.kt'].map((file) =>
    read(`${packageFolder}/${file}`),
  );
  // Collects the methods that the package overrides in its client for web pages and in its view
  // manager. Those whose names begin with `onHost` are left out.
  const overridden = [
    ...all(client, /@Override\s+public \S+ (?!onHost)(\w+)\(/g),
    ...all(manager, /override fun (\w+)\(/g),
  ];
  // The app's client must override exactly the same methods. If an update of the package overrides
  // one more, this fails until someone decides what the app's client does for it. If the class is
  // missing, the text after `split` is empty and so is the set.
  expect(
    new Set(all(ownClass.split('class RefusingClient')[1] ?? '', /@Override\s+public \S+ (\w+)\(/g)),
  ).toEqual(new Set(overridden.sort()));
});

test('the Android app opens the newest link, but no link twice', () => {
  const activity = read('android/app/src/main/java/app/marrowtide/mobile/MainActivity.kt');
  // `setIntent` has to come first, because Android otherwise keeps returning the intent that
  // started the activity.
  expect(activity).toMatch(/fun onNewIntent\(intent: Intent\) \{\s*setIntent\(intent\)\s*val isReceived = /);
  // The app calls `onNewIntent` again until this package's listener returns true.
  const listener = 'src/main/java/expo/modules/linking/LinkingReactActivityLifecycleListener.kt';
  expect(read(`node_modules/expo-linking/android/${listener}`)).toMatch(
    /fun onNewIntent\([^}]*onReceiveURL\(intent\?\.data\)\s*return true\s*\}/,
  );
  // An old intent must be replaced with an empty one before `super.onCreate`, or its link would
  // still be there when the app starts.
  expect(activity).toMatch(/if \(isOld\) intent = Intent\(\)[\s\S]*super\.onCreate\(null\)/);
});

test('Android’s navigation bar has the colours of the app’s theme', () => {
  const activity = read('android/app/src/main/java/app/marrowtide/mobile/MainActivity.kt');
  // Android only calls this method for a change of theme if the manifest lists `uiMode`, so this
  // check and the next belong together.
  expect(activity).toMatch(/fun onConfigurationChanged\([\s\S]*isAppearanceLightNavigationBars = !isDark/);
  // If a change of the theme restarted the activity, React Native would update the bar itself.
  expect(all(read('android/app/src/main/AndroidManifest.xml'), /configChanges="([^"]+)"/g)[0]).toContain(
    'uiMode',
  );
});

test('the Android app contains its own class for headphones in calls', () => {
  const classes = 'android/app/src/main/java/app/marrowtide/mobile';
  // The class is part of the app and not of a package, so it is added to the autolinked list by
  // hand.
  expect(read(`${classes}/MainApplication.kt`)).toMatch(
    /PackageList\(this\)\.packages\.apply \{\s*add\(HeadphonesPackage\(\)\)\s/,
  );
  expect(read(`${classes}/HeadphonesPackage.java`)).toContain('class HeadphonesPackage ');
});

test('the Android app excludes the strip that opens the chats from Android’s own gestures', () => {
  const classes = 'android/app/src/main/java/app/marrowtide/mobile';
  // The order matters: the listener must be registered before the activity creates any views, or
  // it could miss the strip.
  expect(read(`${classes}/MainActivity.kt`)).toMatch(/SwipeStrip\.watch\(\)[\s\S]*super\.onCreate\(null\)/);
  // Takes the id from the app's TypeScript code, so a rename on only one side fails here.
  expect(read(`${classes}/SwipeStrip.java`)).toContain(`singleton("${swipeStrip.nativeID}")`);
  // React Native calls this listener when it creates the strip's view.
  const reactNative = 'node_modules/react-native/ReactAndroid/src/main/java/com/facebook/react/uimanager';
  expect(read(`${reactNative}/util/ReactFindViewUtil.kt`)).toContain(
    'fun addViewsListener(listener: OnMultipleViewsFoundListener, ids: Set<String>)',
  );
  expect(read(`${reactNative}/BaseViewManager.java`)).toMatch(
    /view_tag_native_id, nativeId\);\s*ReactFindViewUtil\.notifyViewRendered\(view\)/,
  );
});

test('a build has the given version code', () => {
  // The number comes from `ANDROID_VERSION_CODE` in `beforeAll`.
  expect(read('android/app/build.gradle')).toContain('versionCode 42');
});

test('the iOS app requests only the permissions that it needs, and opens its links', () => {
  const settings = read('ios/Marrowtide/Info.plist');
  expect(all(settings, /<key>(NS\w+UsageDescription)<\/key>/g)).toEqual([
    'NSCameraUsageDescription',
    'NSLocationWhenInUseUsageDescription',
    'NSMicrophoneUsageDescription',
    'NSMotionUsageDescription',
    'NSPhotoLibraryAddUsageDescription',
    'NSPhotoLibraryUsageDescription',
  ]);
  // The plugins' default texts give no reason.
  expect(settings).not.toContain('Allow $(PRODUCT_NAME)');
  // The pattern leaves room for no other mode than `audio`, so an added background mode fails.
  expect(settings).toMatch(/<key>UIBackgroundModes<\/key>\s*<array>\s*<string>audio<\/string>\s*<\/array>/);
  expect(read('ios/Marrowtide/Marrowtide.entitlements')).toContain('aps-environment');
  expect(settings).toContain('<string>marrowtide</string>');
  // Both domains derive from `EXPO_PUBLIC_WEB_ORIGIN` in `beforeAll`.
  expect(all(read('ios/Marrowtide/Marrowtide.entitlements'), /<string>(applinks:.*)<\/string>/g)).toEqual([
    'applinks:marrowtide.example',
    'applinks:www.marrowtide.example',
  ]);
});

test('both apps contain the fonts and the splash screen', () => {
  expect(read('ios/Marrowtide/Info.plist')).toContain('DMSans_400Regular.ttf');
  expect(read('android/app/src/main/java/app/marrowtide/mobile/MainApplication.kt')).toContain(
    'DMSans-Regular',
  );
  expect(read('android/app/src/main/res/values/colors.xml')).toContain(
    '<color name="splashscreen_background">#0C0A09',
  );
});
