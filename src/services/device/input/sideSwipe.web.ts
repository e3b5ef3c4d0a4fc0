import type { ViewStyle } from 'react-native';

/** For what scrolls sideways: a trackpad's swipe that has come to its edge would else lead back to the last screen. */
export const endsSwipe = { overscrollBehaviorX: 'contain' } as ViewStyle;

/** The gestures' package takes every scroll over a row for its swipe here, and the next press with it. */
export const swipesByTrackpad = false;
