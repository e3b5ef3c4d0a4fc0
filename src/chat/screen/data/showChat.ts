import { router } from 'expo-router';
import { StackActions } from 'expo-router/react-navigation';
import { moveScreens, screenStack } from '@/services/screenMoves';
import type { ChatEntryParams } from './chatRouteEntry';

type Options = {
  /** Hands over what the parameters don't say, once the user is there. */
  onArrival?: () => void;
  /** The key of the tabs whose chat screen is meant: a notification may have laid another one over it. */
  tabs?: string;
};

/** Leads to the chat screen, whatever lies above it. Every form in the way is asked about first. */
export function showChat(params: ChatEntryParams = {}, { onArrival, tabs }: Options = {}) {
  const stack = screenStack();
  if (!stack) {
    router.navigate({ pathname: '/', params });
    return onArrival?.();
  }
  const chats = stack.routes.filter(({ name }) => name === '(tabs)');
  const chat = chats.find(({ state }) => tabs && state?.key === tabs) ?? chats.at(-1);
  moveScreens({
    ...StackActions.popTo('(tabs)', { screen: 'index', params }),
    source: chat?.key,
    target: stack.key,
    onArrival,
  });
}
