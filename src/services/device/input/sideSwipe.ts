import type { ViewStyle } from 'react-native';

/** Style for a view that scrolls sideways. Browsers would go back when a swipe reaches its edge; phones need none. */
export const noSwipeBack: ViewStyle = {};

/** Whether a sideways swipe with two fingers on a trackpad moves a list's row, as on an iPad. */
export const swipesByTrackpad = true;
