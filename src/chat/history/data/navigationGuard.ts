export const NAVIGATION_GUARD_CEILING_MS = 2000;

/**
 * Prevents two quick presses from opening two screens: after the first, others are ignored until `schedule` has opened
 * its screen, but at most for `ceilingMs`.
 */
export function createNavigationGuard(
  schedule: (run: () => void) => void,
  ceilingMs = NAVIGATION_GUARD_CEILING_MS,
) {
  let lock: ReturnType<typeof setTimeout> | undefined;
  const isLocked = () => lock !== undefined;

  function reset() {
    clearTimeout(lock);
    lock = undefined;
  }

  function navigate(leave: () => void, open: () => void) {
    if (isLocked()) return false;
    lock = setTimeout(reset, ceilingMs);
    leave();
    schedule(() => {
      try {
        open();
      } finally {
        reset();
      }
    });
    return true;
  }

  return { navigate, isLocked, reset };
}
