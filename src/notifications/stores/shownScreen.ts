import { createStore } from '@/services/createStore';
import type { PushData } from '@/services/device/system/push.types';
import { notificationHrefToNative, screenOf } from '../data/notificationLinks';

/** The router's path, for what decides outside React. */
export const shownScreen = createStore<string | null>(null);

/** A banner that leads to where the user is already would only be in the way. */
export function showsBanner({ href, type }: PushData) {
  const route = notificationHrefToNative(href, type);
  return route === null || screenOf(route) !== shownScreen.snapshot();
}
