// Times are in milliseconds, and distances in points. This file is loaded at start-up, so it imports nothing.

/** The spring with which a sheet opens, and moves back after a drag that doesn't close it. */
export const SHEET_ENTER_SPRING = { damping: 19, stiffness: 110, mass: 1 };
/**
 * Almost the same spring for React Native's own `Animated.spring`, which measures tension and friction in other units.
 */
export const SHEET_ENTER_SPRING_LEGACY = { tension: 110, friction: 19 };
export const SHEET_ENTER_BACKDROP_MS = 260;
export const SHEET_EXIT_MS = 260;
export const SHEET_EXIT_BACKDROP_MS = 220;
/** How far below its final position a sheet starts and ends. */
export const SHEET_TRAVEL_Y = 800;

export const ENTER_DEFER_FRAMES = 2;
export const ENTER_DEFER_MAX_MS = 100;

export const SCREEN_PUSH_ANIMATION = 'slide_from_right';
/** The home screen's glow drifts away for this time, and then back for the same time. */
export const HOME_GLOW_HALF_CYCLE_MS = 18_000;
