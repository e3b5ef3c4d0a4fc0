import { createStore } from '@/services/createStore';
import type { PushData } from '@/services/device/system/push.types';
import { addressOf, notificationHrefToNative, screenOf } from '../data/notificationLinks';

/** The router's path, for what decides outside React. */
export const shownScreen = createStore<string | null>(null);

/** Opened again, it would cover itself, and the way back would seem to lead nowhere. */
export const isShown = (route: string) => addressOf(route) === shownScreen.snapshot();

/** A banner that leads to where the user is already would only be in the way. */
export function showsBanner({ href, type }: PushData) {
  const route = notificationHrefToNative(href, type);
  return route === null || screenOf(route) !== shownScreen.snapshot();
}
