export const NAVIGATION_GUARD_CEILING_MS = 2000;

/** Allows one navigation at a time. Others are ignored until `schedule` has run it, or for `ceilingMs`. */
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

  function navigate(before: () => void, action: () => void) {
    if (isLocked()) return false;
    lock = setTimeout(reset, ceilingMs);
    before();
    schedule(() => {
      try {
        action();
      } finally {
        reset();
      }
    });
    return true;
  }

  return { navigate, isLocked, reset };
}
