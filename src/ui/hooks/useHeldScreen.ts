import {
  type EventArg,
  type NavigationAction,
  NavigationContext,
  NavigationRouteContext,
  PreventRemoveContext,
  StackActions,
} from 'expo-router/react-navigation';
import { use, useEffect, useEffectEvent, useId } from 'react';
import { moveScreens, type ScreenMove } from '@/services/screenMoves';

/** `leave` continues with the navigation that was stopped. `stay` returns to the screen that the question was about. */
export type Attempt = { leave: () => void; stay: () => void };

type BeforeRemove = EventArg<'beforeRemove', true, { action: NavigationAction }>;

/** While `isHeld`, stops any navigation that would remove this screen, alone or with others, and calls `onAttempt`. */
export function useHeldScreen(isHeld: boolean, onAttempt: (attempt: Attempt) => void) {
  const id = useId();
  const navigation = use(NavigationContext);
  const route = use(NavigationRouteContext);
  // On iPhones, only this can stop the swipe that goes back.
  const holdSwipe = use(PreventRemoveContext)?.setPreventRemove;
  const routeKey = route?.key;

  const onBeforeRemove = useEffectEvent((event: BeforeRemove) => {
    // Copies the action without the navigator's list of screens that it has already asked, because a screen may have
    // several forms that must be asked.
    const { type, payload, source, target, onArrival, passed = [] } = event.data.action as ScreenMove;
    if (passed.includes(id) || event.defaultPrevented) return;
    event.preventDefault();

    // Runs later, because another guard may watch the same form, and must first see that it has been discarded.
    const move = (next: ScreenMove) => void setTimeout(moveScreens, 0, next);
    onAttempt({
      leave: () => move({ type, payload, source, target, onArrival, passed: [...passed, id] }),
      stay() {
        if (!navigation || !route || navigation.isFocused()) return;
        const { key } = navigation.getState();
        move({ ...StackActions.popTo(route.name, route.params), source: route.key, target: key, passed });
      },
    });
  });

  useEffect(() => {
    if (!isHeld || !navigation || !routeKey) return;
    holdSwipe?.(id, routeKey, true);
    const stop = navigation.addListener('beforeRemove', (event) => onBeforeRemove(event as BeforeRemove));
    return () => {
      stop();
      holdSwipe?.(id, routeKey, false);
    };
  }, [isHeld, id, navigation, routeKey, holdSwipe]);
}
