type Visit = {
  /** Of the current route, group names included. */
  segments: readonly string[];
  isSignedIn: boolean;
  hasJustSignedOut: boolean;
};

/** Where the user has to go instead; null lets them stay. */
export function guardRoute({ segments, isSignedIn, hasJustSignedOut }: Visit): '/' | '/login' | null {
  const isAt = (...names: string[]) => segments.some((segment) => names.includes(segment));
  const isSettingUp = isAt('onboarding', 'ai-consent');

  // The login screen itself decides where a sign-in leads.
  if (isSignedIn) return segments[0] === '(auth)' && !isSettingUp && !isAt('login') ? '/' : null;

  const mayStay = hasJustSignedOut ? isAt('login') : isAt('login', 'callback', '(auth)') && !isSettingUp;
  return mayStay ? null : '/login';
}
