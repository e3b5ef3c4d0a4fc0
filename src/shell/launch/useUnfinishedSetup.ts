import { router } from 'expo-router';
import { useEffect, useRef } from 'react';
import { findLanding } from '@/auth/data/findLanding';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { useAuth } from '@/services/session/AuthProvider';
import { signedInUserId } from '@/services/session/userChange';

const KEY = 'marrowtide_setup_done';

/**
 * Whoever closed the app on the consent or onboarding screen meets it again at the next start, until the
 * device knows that this user is done with both. A sign-in looks for itself.
 */
export function useUnfinishedSetup(canShowScreens: boolean) {
  const { session } = useAuth();
  const hasStarted = useRef(false);

  useEffect(() => {
    if (!canShowScreens || hasStarted.current) return;
    hasStarted.current = true;
    if (session) void returnToSetup(session.user.id, session.access_token);
  }, [canShowScreens, session]);
}

async function returnToSetup(userId: string, accessToken: string) {
  if ((await keyValueStore.getItem(KEY).catch(() => null)) === userId) return;
  const { href, isDone } = await findLanding(accessToken);
  if (isDone) await keyValueStore.setItem(KEY, userId).catch(() => {});
  if (href === '/(tabs)') return;
  // The workspace that was just made is shown once more; its own button leads on.
  const { readStoredReveal } = await import('@/onboarding/data/storedReveal');
  const hasReveal = (await readStoredReveal()) !== null;
  if (signedInUserId() === userId) router.replace(hasReveal ? '/(auth)/onboarding' : href);
}
