import { usePathname } from 'expo-router';
import { type PropsWithChildren, useEffect } from 'react';
import { push } from '@/services/device/system/push';
import { useAuth } from '@/services/session/AuthProvider';
import { onUserChange, signedInUserId } from '@/services/session/userChange';
import { lazyPart } from '@/ui/lazyPart';
import { shownScreen, showsBanner } from '../stores/shownScreen';

// A push about the current screen shows no banner.
push.setBannerRule(showsBanner);
onUserChange(() => {
  // Doesn't clear the notifications at a sign-in, which the user may have begun by tapping one.
  if (!signedInUserId()) push.clear().catch(() => {});
});

const SignedInNotifications = lazyPart(() => import('./SignedInNotifications'), 'SignedInNotifications');

/** Keeps the user's notifications up to date, and opens those that they tap. */
export function NotificationProvider({ children }: PropsWithChildren) {
  const userId = useAuth().user?.id;
  const pathname = usePathname();
  useEffect(() => {
    shownScreen.set(pathname);
    return () => shownScreen.set(null);
  }, [pathname]);

  return (
    <>
      {children}
      {userId && <SignedInNotifications key={userId} userId={userId} />}
    </>
  );
}
