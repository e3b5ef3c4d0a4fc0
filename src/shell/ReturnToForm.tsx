import { type Href, router, usePathname, useSegments } from 'expo-router';
import { useEffect, useRef } from 'react';
import { useAuth } from '@/services/session/AuthProvider';
import { unsentWorkOfUser } from '@/services/unsentWork';

const hasUnsentForm = (userId: string) => unsentWorkOfUser(userId).some(({ kind }) => kind === 'form');

/**
 * If a session ends while the user has unsent forms, their next sign-in leads back to the screen on which they were.
 */
export function ReturnToForm() {
  const userId = useAuth().user?.id;
  const path = usePathname();
  // Also true during a new user's first steps, which are in the same route group.
  const isSigningIn = useSegments()[0] === '(auth)';
  const last = useRef({ userId, path, isSigningIn });
  const leftForm = useRef<{ userId?: string; path: string } | null>(null);

  useEffect(() => {
    const before = last.current;
    last.current = { userId, path, isSigningIn };
    // The session has just ended.
    if (before.userId && !userId && !before.isSigningIn && hasUnsentForm(before.userId))
      leftForm.current = before;
    if (!userId || isSigningIn || !leftForm.current) return;
    const form = leftForm.current;
    leftForm.current = null;
    if (form.userId === userId && form.path !== path) router.push(form.path as Href);
  }, [userId, path, isSigningIn]);

  return null;
}
