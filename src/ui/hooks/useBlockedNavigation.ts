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

/** An attempt to leave a screen. `stay` closes the screens on top of it. */
export type Attempt = { leave: () => void; stay: () => void };

type BeforeRemove = EventArg<'beforeRemove', true, { action: NavigationAction }>;

/** Stops any navigation that would remove this screen, and calls `onAttempt`. */
export function useBlockedNavigation(isBlocked: boolean, onAttempt: (attempt: Attempt) => void) {
  const id = useId();
  const navigation = use(NavigationContext);
  const route = use(NavigationRouteContext);
  // On iPhones, only this can stop the swipe that goes back.
  const blockSwipe = use(PreventRemoveContext)?.setPreventRemove;
  const routeKey = route?.key;

  const onBeforeRemove = useEffectEvent((event: BeforeRemove) => {
    // A screen may have several forms, but the navigator asks it only once about each action. So `leave` repeats the
    // navigation as a new action. `passed` has the ids of the forms that have allowed it.
    const { type, payload, source, target, onArrival, passed = [] } = event.data.action as ScreenMove;
    if (passed.includes(id) || event.defaultPrevented) return;
    event.preventDefault();

    // Waits until React has rendered the form as discarded, or another hook that guards it would stop this.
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
    if (!isBlocked || !navigation || !routeKey) return;
    blockSwipe?.(id, routeKey, true);
    const stop = navigation.addListener('beforeRemove', (event) => onBeforeRemove(event as BeforeRemove));
    return () => {
      stop();
      blockSwipe?.(id, routeKey, false);
    };
  }, [isBlocked, id, navigation, routeKey, blockSwipe]);
}
