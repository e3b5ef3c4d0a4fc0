import { router } from 'expo-router';
import { useEffect, useRef } from 'react';
import { findRouteAtLaunch } from '@/auth/stores/setup';
import { useAuth } from '@/services/session/AuthProvider';
import { signedInUserId } from '@/services/session/userChange';

/** If the user closed the app on the consent or onboarding screen, the next start opens that screen again. */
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
  const landing = await findRouteAtLaunch(accessToken);
  if (landing !== '/(tabs)' && signedInUserId() === userId) router.replace(landing);
}
