import type { ViewStyle } from 'react-native';

/**
 * Style for a view that scrolls sideways. Without it, a swipe beyond the view's edge makes the browser go back. For touch
 * screens, public/index.html has rules for such containers.
 */
export const noSwipeBack = { overscrollBehaviorX: 'contain', containerType: 'scroll-state' } as ViewStyle;

/** Style for a view that a swipe moves sideways. Without it, the swipe makes Chrome go back on touch screens. */
export const followsSwipe = { touchAction: 'pan-y pinch-zoom' } as ViewStyle;

/**
 * Off in browsers: react-native-gesture-handler would take every scroll over a row for this swipe, and swallow the next
 * press.
 */
export const swipesByTrackpad = false;
