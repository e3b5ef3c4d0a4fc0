import type { ViewStyle } from 'react-native';

/** For what scrolls sideways. Phones need nothing for it. */
export const endsSwipe: ViewStyle = {};

/** Whether two fingers on a trackpad swipe a row aside, as on an iPad. */
export const swipesByTrackpad = true;
