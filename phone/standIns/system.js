// Replaces native packages in the tests of the phone app: the clipboard, links, notifications, updates and other
// functions of the system.

import { randomUUID, webcrypto } from 'node:crypto';
import { askPermission, device, isAndroid, listen, readPermission } from '../kit/device';

const nothing = async () => {};
const defaultExport = (value) => ({ __esModule: true, default: value });

const reactNative = {
  'react-native/Libraries/AppState/AppState': () => {
    const appState = {
      currentState: 'active',
      // Renames React Native's `change` to `appState`, because the name `change` alone wouldn't
      // tell in the shared events what has changed. Other event names pass through as they are.
      addEventListener: (event, listener) => listen(event === 'change' ? 'appState' : event, listener),
    };
    // Keeps `currentState` in step with the event that the app's listeners receive. It subscribes
    // before the object is returned, so ahead of any listener that is added through it.
    listen('appState', (state) => Object.assign(appState, { currentState: state }));
    return defaultExport(appState);
  },
  'react-native/Libraries/Utilities/BackHandler': () =>
    defaultExport({ addEventListener: (_event, listener) => listen('back', listener), exitApp() {} }),
  'react-native/Libraries/Linking/Linking': () =>
    defaultExport({
      addEventListener: (_event, listener) => listen('link', listener),
      getInitialURL: async () => device.launchLink,
      canOpenURL: async () => true,
      // `void` drops the new length that `push` returns, so the promise resolves to undefined.
      openURL: async (url) => void device.openedLinks.push(url),
      // Lands in the same list as ordinary links, so a test finds a visit to the settings as the
      // entry `app-settings:`.
      openSettings: async () => void device.openedLinks.push('app-settings:'),
    }),
  'react-native/Libraries/Components/ToastAndroid/ToastAndroid': () =>
    defaultExport({ show: (text) => void device.toasts.push(text) }),
  'react-native/Libraries/Share/Share': () =>
    defaultExport({
      /** On iOS, the promise never resolves if the user chooses the printer, for example, and cancels there. */
      async share({ message, url }) {
        // Android gets only the message, iOS also the URL. Sharing a message and a URL thus adds
        // two entries on iOS and one on Android; `filter` drops whichever is missing.
        device.shared.push(...[message, !isAndroid() && url].filter(Boolean));
        // Nothing can resolve this promise, so code after the app's `await` never runs, although
        // the content is already recorded above.
        if (device.cancelsPrinting && !isAndroid()) await new Promise(() => {});
        return { action: 'sharedAction' };
      },
    }),
};

export default {
  ...reactNative,
  '@sentry/react-native': () => ({
    reactNavigationIntegration: () => ({ registerNavigationContainer() {} }),
    // Makes errors that the app reports, rather than throws, visible in the output of the tests.
    captureException: (error) => console.error(error),
    captureMessage() {},
    addBreadcrumb() {},
  }),
  'expo-clipboard': () => ({
    // Replaces the whole clipboard, so copying text also removes an image, and `hasImageAsync`
    // then returns false.
    async setStringAsync(text) {
      device.clipboard = { text, image: null };
      return true;
    },
    getStringAsync: async () => device.clipboard.text,
    hasStringAsync: async () => device.clipboard.text !== '',
    hasImageAsync: async () => device.clipboard.image !== null,
    // The phone converts the image to the requested format, whatever it was before.
    getImageAsync: async ({ format = 'jpeg' } = {}) =>
      device.clipboard.image && {
        data: device.clipboard.image.replace(/^data:[^;]*/, `data:image/${format}`),
        size: { width: 640, height: 480 },
      },
  }),
  'expo-crypto': () => ({
    ...jest.requireActual('expo-crypto'),
    randomUUID,
    // Called as methods of `webcrypto`, here and below, since they throw an error if they are
    // detached from it.
    getRandomValues: (numbers) => webcrypto.getRandomValues(numbers),
    digest: (algorithm, data) => webcrypto.subtle.digest(algorithm, data),
  }),
  'expo-linking': () => ({
    ...jest.requireActual('expo-linking'),
    // React Native's `Linking` would return the same link again after the scripts have restarted.
    getLinkingURL: () => (device.isLinkCleared ? null : device.launchLink),
    // Sets only a mark and keeps `launchLink`, which `getInitialURL` above goes on returning.
    clearInitialURL: () => Object.assign(device, { isLinkCleared: true }),
  }),
  // Simulates an installed build. Jest's preset simulates Expo Go.
  'expo/src/environment/ExpoGo': () => ({
    isRunningInExpoGo: () => false,
    getExpoGoProjectConfig: () => null,
  }),
  // Runs the package's own code on a simulated phone. iPhones don't report internet access, and Android reports none if
  // the network blocks its test server.
  '@react-native-community/netinfo': () => {
    // Read once, when this factory runs, so a test has to choose the platform before the package
    // is loaded.
    const isInternetReachable = isAndroid() ? false : null;
    const state = { type: 'wifi', isConnected: true, isInternetReachable, details: {} };
    const phone = {
      configure() {},
      addListener() {},
      removeListeners() {},
      getCurrentState: async () => state,
    };
    jest.doMock('@react-native-community/netinfo/lib/commonjs/internal/nativeModule', () =>
      defaultExport(phone),
    );
    return jest.requireActual('@react-native-community/netinfo');
  },
  'expo-device': () => ({ ...jest.requireActual('expo-device'), isDevice: true }),
  'expo-intent-launcher': () => ({ startActivityAsync: async () => ({ resultCode: -1 }) }),
  'expo-keep-awake': () => ({
    activateKeepAwakeAsync: async (tag) => void device.awake.add(tag),
    deactivateKeepAwake: async (tag) => void device.awake.delete(tag),
  }),
  'expo-location': () => ({
    Accuracy: { Balanced: 3 },
    getForegroundPermissionsAsync: readPermission('location'),
    requestForegroundPermissionsAsync: askPermission('location'),
    getCurrentPositionAsync: async () => ({ coords: device.position, timestamp: Date.now() }),
  }),
  'expo-notifications': () => ({
    ...jest.requireActual('expo-notifications/build/Notifications.types'),
    ...jest.requireActual('expo-notifications/build/NotificationChannelManager.types'),
    DEFAULT_ACTION_IDENTIFIER: 'expo.modules.notifications.actions.DEFAULT',
    getPermissionsAsync: readPermission('notifications'),
    requestPermissionsAsync: askPermission('notifications'),
    // Reads the platform and the app's config at the time of the call. Without the Firebase file
    // on Android, the promise is rejected; otherwise each call yields a new random token.
    async getExpoPushTokenAsync() {
      const { OS } = require('react-native/Libraries/Utilities/Platform').default;
      const { android } = require('../../app.config');
      // Android's push tokens come from Firebase, whose settings the build reads from this file.
      if (OS === 'android' && !android.googleServicesFile)
        throw new Error(
          'Unable to get Firebase Messaging instance. Did you configure `googleServicesFile` path in app config?',
        );
      return { type: 'expo', data: `ExponentPushToken[${randomUUID()}]` };
    },
    setNotificationChannelAsync: nothing,
    setNotificationHandler() {},
    // On Android, a count of 0 also removes the shown notifications; on iOS they stay. The count
    // itself isn't stored.
    async setBadgeCountAsync(count) {
      if (count === 0 && isAndroid()) device.notifications = [];
      return true;
    },
    async dismissAllNotificationsAsync() {
      device.notifications = [];
    },
    // Shows the notification at once, whatever trigger was requested. It is in the list before the
    // event goes out, so a listener can already find or dismiss it there.
    async scheduleNotificationAsync({ identifier = randomUUID(), content }) {
      device.notifications.push({ identifier, content });
      device.events.emit('notification', { request: { identifier, content, trigger: null } });
      return identifier;
    },
    // Removes every entry with this identifier; an unknown one changes nothing.
    async dismissNotificationAsync(identifier) {
      device.notifications = device.notifications.filter((shown) => shown.identifier !== identifier);
    },
    addNotificationReceivedListener: (listener) => listen('notification', listener),
    addNotificationResponseReceivedListener: (listener) => listen('notificationTap', listener),
    addPushTokenListener: (listener) => listen('pushToken', listener),
    // No notification has launched the app, so a tap reaches it only through the `notificationTap`
    // event.
    getLastNotificationResponse: () => null,
    getLastNotificationResponseAsync: async () => null,
    clearLastNotificationResponse() {},
  }),
  'expo-updates': () => ({
    isEnabled: true,
    checkForUpdateAsync: async () => ({ isAvailable: device.update.isThere }),
    fetchUpdateAsync: async () => void Object.assign(device.update, { isLoaded: true }),
    // Only counts the restart: the app's modules and their state stay as they are.
    reloadAsync: async () => void device.update.restarts++,
  }),
  'expo-web-browser': () => {
    // Records the link and resolves at once with a fixed result, as if the user had closed the
    // browser. A sign-in therefore ends as cancelled, without a URL to return to.
    const open = (result) => async (url) => {
      device.openedLinks.push(url);
      return result;
    };
    return {
      ...jest.requireActual('expo-web-browser'),
      openBrowserAsync: open({ type: 'dismiss' }),
      openAuthSessionAsync: open({ type: 'cancel' }),
    };
  },
};
