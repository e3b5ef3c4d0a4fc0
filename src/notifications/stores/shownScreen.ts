import { createStore } from '@/services/createStore';
import type { PushData } from '@/services/device/system/push.types';
import { notificationHrefToNative, pathAndQueryOf, pathOf } from '../data/notificationLinks';

/** The path of the current screen, for code outside React. */
export const shownScreen = createStore<string | null>(null);

/**
 * Whether the route is already on screen. Opened again, it would cover itself, and the back button would seem broken.
 */
export const isRouteOnScreen = (route: string) => pathAndQueryOf(route) === shownScreen.snapshot();

/** Returns false if the notification leads to the screen that the user is looking at. */
export function showsBanner({ href, type }: PushData) {
  const route = notificationHrefToNative(href, type);
  return route === null || pathOf(route) !== shownScreen.snapshot();
}
