import type { ViewStyle } from 'react-native';

/**
 * Style for a view that scrolls sideways: it keeps browsers from going back to the last screen. Phones need
 * none.
 */
export const endsSwipe: ViewStyle = {};

/** Whether a two-finger swipe on a trackpad moves a row aside, as on an iPad. */
export const swipesByTrackpad = true;
