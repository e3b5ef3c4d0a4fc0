import type { NavigationAction, NavigationContainerRefWithCurrent } from 'expo-router/react-navigation';

/**
 * A step of the navigator that is taken as a whole, or not at all. A form that is in its way holds it, asks, and lets
 * it go on: until then nothing has moved.
 */
export type ScreenMove = NavigationAction & {
  /** Called once, when the step has been taken. */
  onArrival?: () => void;
  /** The guards that have let it pass. */
  passed?: string[];
};

type Container = Pick<
  NavigationContainerRefWithCurrent<ReactNavigation.RootParamList>['current'] & object,
  'dispatch' | 'getRootState'
>;

let container: { current: Container | null } = { current: null };

export function moveScreensOf(navigation: typeof container) {
  container = navigation;
}

export function moveScreens(move: ScreenMove) {
  const { current } = container;
  const before = current?.getRootState();
  current?.dispatch(move);
  if (current?.getRootState() !== before) move.onArrival?.();
}

/** The app's stack of screens, the lowest first. Null until it is drawn. */
export function screenStack() {
  const stack = container.current?.getRootState()?.routes[0]?.state;
  return stack?.stale === false ? { key: stack.key, routes: stack.routes } : null;
}
