import type { Page } from '@playwright/test';

type Fiber = {
  flags: number;
  child: Fiber | null;
  sibling: Fiber | null;
  alternate: Fiber | null;
  memoizedProps: {
    item?: { id: string };
    messageStore?: object;
    chat?: object;
    renderMessageRow?: object;
    waitsFor?: string;
    primaryHex?: string;
  } | null;
};

type Counter = Window & { draws?: Record<string, number>; stepDraws?: number[]; orbDraws?: number[] };

/**
 * Counts how often React draws each message, the steps of a plan, and the voice orb. Call this before the page opens.
 * With `withScreen`, the screen around the messages counts as one more message.
 */
export const countDraws = (page: Page, { withScreen = false } = {}) =>
  page.addInitScript((withScreen) => {
    const draws: Record<string, number> = {};
    const stepDraws: number[] = [];
    const orbDraws: number[] = [];
    const PERFORMED_WORK = 1;
    let steps = 0;

    function visit(fiber: Fiber) {
      // Recognises components by their props: only messages have `messageStore`, steps `waitsFor`, and the orb
      // `primaryHex`.
      const { item, messageStore, chat, renderMessageRow, waitsFor, primaryHex } = fiber.memoizedProps ?? {};
      const name = (messageStore && item?.id) || (withScreen && (chat ?? renderMessageRow) && 'screen');
      const wasDrawn = fiber.flags & PERFORMED_WORK;
      if (name && wasDrawn) draws[name] = (draws[name] ?? 0) + 1;
      if (waitsFor !== undefined && wasDrawn) steps++;
      if (primaryHex && wasDrawn) orbDraws.push(performance.now());
      // Nothing below was drawn if the children are the same objects as before.
      if (fiber.child === fiber.alternate?.child) return;
      for (let child = fiber.child; child; child = child.sibling) visit(child);
    }

    // React reports each change of the page to this hook, also in a production build.
    Object.assign(window, {
      draws,
      stepDraws,
      orbDraws,
      __REACT_DEVTOOLS_GLOBAL_HOOK__: {
        supportsFiber: true,
        inject: () => 1,
        onCommitFiberUnmount: () => {},
        onPostCommitFiberRoot: () => {},
        onCommitFiberRoot: (_renderer: number, root: { current: Fiber }) => {
          steps = 0;
          visit(root.current);
          if (steps > 0) stepDraws.push(steps);
        },
      },
    });
  }, withScreen);

/** Returns how many messages were drawn since the last call, and how often the most drawn one was. */
export const takeDraws = (page: Page) =>
  page.evaluate(() => {
    const { draws = {} } = window as Counter;
    const counts = Object.values(draws);
    for (const id of Object.keys(draws)) delete draws[id];
    return { messages: counts.length, most: Math.max(0, ...counts) };
  });

/** Returns how many steps of a plan were drawn in each change of the page since the last call. */
export const takeStepDraws = (page: Page) =>
  page.evaluate(() => (window as Counter).stepDraws?.splice(0) ?? []);

export const takeOrbDraws = (page: Page) =>
  page.evaluate(() => (window as Counter).orbDraws?.splice(0).length ?? 0);
