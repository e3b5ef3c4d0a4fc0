import { usePathname } from 'expo-router';
import { type PropsWithChildren, useEffect } from 'react';
import { push } from '@/services/device/system/push';
import { useAuth } from '@/services/session/AuthProvider';
import { onUserChange, signedInUserId } from '@/services/session/userChange';
import { lazyPart } from '@/ui/lazyPart';
import { shownScreen, showsBanner } from '../stores/shownScreen';

push.setBannerRule(showsBanner);
onUserChange(() => {
  // Not at a sign-in: the tap that has led to it may be one of several that wait.
  if (!signedInUserId()) push.clear().catch(() => {});
});

const SignedInNotifications = lazyPart(() => import('./SignedInNotifications'), 'SignedInNotifications');

/** While someone is signed in: keeps their feed fresh, registers the device for push, and opens what they tap. */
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
