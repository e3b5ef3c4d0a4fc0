import { router } from 'expo-router';
import { StackActions } from 'expo-router/react-navigation';
import { moveScreens, screenStack } from '@/services/screenMoves';
import type { ChatEntryParams } from './chatRouteEntry';

type Options = {
  /** Called once the chat screen is open, for what the parameters can't do. */
  afterOpening?: () => void;
  /**
   * The key of the tab navigator whose chat screen is meant. A notification may have opened a second navigator on top.
   */
  tabNavigatorKey?: string;
};

/** Opens the chat screen and closes what is above it. Forms with unsaved changes ask the user first. */
export function showChat(params: ChatEntryParams = {}, { afterOpening, tabNavigatorKey }: Options = {}) {
  const stack = screenStack();
  if (!stack) {
    router.navigate({ pathname: '/', params });
    return afterOpening?.();
  }
  const tabNavigators = stack.routes.filter(({ name }) => name === '(tabs)');
  const tabs =
    tabNavigators.find(({ state }) => tabNavigatorKey && state?.key === tabNavigatorKey) ??
    tabNavigators.at(-1);
  moveScreens({
    ...StackActions.popTo('(tabs)', { screen: 'index', params }),
    source: tabs?.key,
    target: stack.key,
    onArrival: afterOpening,
  });
}
