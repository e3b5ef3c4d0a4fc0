import { AccessibilityInfo } from 'react-native';

/** Tells whether the user has followed a link, and not one of the page's scripts. Each touch allows one link. */
export function trackTouches() {
  let isTouched = false;
  return {
    noteTouch() {
      isTouched = true;
    },
    async isByUser() {
      // A screen reader's press isn't a touch.
      const isByUser = isTouched || (await AccessibilityInfo.isScreenReaderEnabled());
      isTouched = false;
      return isByUser;
    },
  };
}

/**
 * Denies pages the microphone, the camera and, on Android, the location, even if the app may use them. Android's part
 * is in native/WebPagesPackage.java.
 */
export const DENY_DEVICES = { mediaCapturePermissionGrantType: 'deny', geolocationEnabled: false } as const;
