import type { ViewStyle } from 'react-native';

/** Style for a view that scrolls sideways. Only browsers would go back when a swipe reaches its edge. */
export const noSwipeBack: ViewStyle = {};

/** Style for a view that a swipe moves sideways. Only browsers would also go back. */
export const followsSwipe: ViewStyle = {};

/** Whether a sideways swipe on a trackpad moves a list's row, as on an iPad. */
export const swipesByTrackpad = true;
