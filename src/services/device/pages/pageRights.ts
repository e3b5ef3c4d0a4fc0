import { AccessibilityInfo } from 'react-native';

/** Whether the user has followed a page's link. Its scripts can do that too: each touch allows for one. */
export function createTouchGuard() {
  let isTouched = false;
  return {
    noteTouch() {
      isTouched = true;
    },
    async isWished() {
      // A screen reader's press is no touch.
      const isWished = isTouched || (await AccessibilityInfo.isScreenReaderEnabled());
      isTouched = false;
      return isWished;
    },
  };
}

/**
 * No page gets the microphone, the camera or the place, which the app may use. Android's web views refuse them by
 * themselves (native/WebPagesPackage.java).
 */
export const NO_DEVICES = { mediaCapturePermissionGrantType: 'deny', geolocationEnabled: false } as const;
