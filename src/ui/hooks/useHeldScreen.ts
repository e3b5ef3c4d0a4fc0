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

/** How to go on with what would take the screen away. Whoever isn't let go stays at what they were asked about. */
export type Attempt = { leave: () => void; stay: () => void };

type BeforeRemove = EventArg<'beforeRemove', true, { action: NavigationAction }>;

/** While `isHeld`, a step that would take away the screen around, alone or with others, ends at `onAttempt`. */
export function useHeldScreen(isHeld: boolean, onAttempt: (attempt: Attempt) => void) {
  const id = useId();
  const navigation = use(NavigationContext);
  const route = use(NavigationRouteContext);
  // An iPhone's swipe asks nobody else.
  const holdSwipe = use(PreventRemoveContext)?.setPreventRemove;
  const routeKey = route?.key;

  const hear = useEffectEvent((event: BeforeRemove) => {
    // Without the navigator's own note of whom it has asked: a screen may hold several forms.
    const { type, payload, source, target, onArrival, passed = [] } = event.data.action as ScreenMove;
    if (passed.includes(id) || event.defaultPrevented) return;
    event.preventDefault();

    // Later: another guard may watch the same form, and is to see first that it is gone.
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
    const stop = navigation.addListener('beforeRemove', (event) => hear(event as BeforeRemove));
    return () => {
      stop();
      holdSwipe?.(id, routeKey, false);
    };
  }, [isHeld, id, navigation, routeKey, holdSwipe]);
}
