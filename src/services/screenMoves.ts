import type { NavigationAction, NavigationContainerRefWithCurrent } from 'expo-router/react-navigation';

/**
 * A navigation that `useBlockedNavigation` can stop for an unsaved form. The form then asks the user, who may let it
 * continue.
 */
export type ScreenMove = NavigationAction & {
  /** Called once, when the navigation has happened. */
  onArrival?: () => void;
  /** The ids of the forms that have already allowed the navigation. */
  passed?: string[];
};

type Container = Pick<
  NavigationContainerRefWithCurrent<ReactNavigation.RootParamList>['current'] & object,
  'dispatch' | 'getRootState'
>;

let container: { current: Container | null } = { current: null };

/** Called by the root layout, so that code outside React can navigate. */
export function setNavigationContainer(navigation: typeof container) {
  container = navigation;
}

export function moveScreens(move: ScreenMove) {
  const { current } = container;
  const before = current?.getRootState();
  current?.dispatch(move);
  if (current?.getRootState() !== before) move.onArrival?.();
}

/** Returns the app's stack of screens, the lowest first, or null before it is rendered. */
export function screenStack() {
  const stack = container.current?.getRootState()?.routes[0]?.state;
  return stack?.stale === false ? { key: stack.key, routes: stack.routes } : null;
}
