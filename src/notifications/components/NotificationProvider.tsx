import { usePathname } from 'expo-router';
import { type PropsWithChildren, useEffect } from 'react';
import { push } from '@/services/device/system/push';
import { useAuth } from '@/services/session/AuthProvider';
import { onUserChange, signedInUserId } from '@/services/session/userChange';
import { lazyPart } from '@/ui/lazyPart';
import { shownScreen, showsBanner } from '../stores/shownScreen';

push.setBannerRule(showsBanner);
onUserChange(() => {
  // Clears the notifications after a sign-out. Keeps them at a sign-in, because the user may have begun it by tapping
  // one of them.
  if (!signedInUserId()) push.clear().catch(() => {});
});

const SignedInNotifications = lazyPart(() => import('./SignedInNotifications'), 'SignedInNotifications');

/**
 * While a user is signed in, keeps their notifications up to date, registers the device for push notifications, and
 * opens those that they tap.
 */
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
