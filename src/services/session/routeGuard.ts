type Visit = {
  /** The segments of the current route, including group names. */
  segments: readonly string[];
  isSignedIn: boolean;
  hasJustSignedOut: boolean;
};

/** Returns where the user has to go instead, or null if they may stay. */
export function guardRoute({ segments, isSignedIn, hasJustSignedOut }: Visit): '/' | '/login' | null {
  const isAt = (...names: string[]) => segments.some((segment) => names.includes(segment));
  // These need a signed-in user, although their routes are in `(auth)`.
  const isSettingUp = isAt('onboarding', 'ai-consent');

  // The login screen itself opens the next route.
  if (isSignedIn) return segments[0] === '(auth)' && !isSettingUp && !isAt('login') ? '/' : null;

  const mayStay = hasJustSignedOut ? isAt('login') : isAt('login', 'callback', '(auth)') && !isSettingUp;
  return mayStay ? null : '/login';
}
