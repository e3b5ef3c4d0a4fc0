import { type Href, usePathname, useRouter, useSegments } from 'expo-router';
import { useEffect } from 'react';
import { createStore, useStore } from '@/services/createStore';
import { getLaunchLink } from '@/services/device/system/launchLink';
import { useAuth } from '@/services/session/AuthProvider';
import { appPathFromDeepLink, initialLinkDecision, pathnameOf } from './launchLink';

/** One launch link for each run of the app, whatever happens to the root navigator. */
type LaunchLink =
  { status: 'unread' } | { status: 'reading' } | { status: 'held'; path: string } | { status: 'settled' };

const launchLink = createStore<LaunchLink>({ status: 'unread' });
const shownPaths = new Set<string>();
let signedOutAtLaunch: boolean | null = null;

function noteFirstAnswer(isAuthenticated: boolean) {
  signedOutAtLaunch ??= !isAuthenticated;
}

function settle() {
  launchLink.set({ status: 'settled' });
  shownPaths.clear();
}

async function readLaunchLink() {
  launchLink.set({ status: 'reading' });
  const link = await getLaunchLink().catch(() => null);
  const path = appPathFromDeepLink(link);
  if (path) launchLink.set({ status: 'held', path });
  else settle();
}

/**
 * Opens the link that started the app once the user may see it. The router opens links by itself:
 * this makes up for the start on which the user had to sign in first.
 */
export function useInitialDeepLink(enabled: boolean) {
  const { isLoading, isAuthenticated } = useAuth();
  const pathname = usePathname();
  const [firstSegment] = useSegments();
  const router = useRouter();
  const link = useStore(launchLink);

  useEffect(() => {
    if (launchLink.snapshot().status === 'unread') readLaunchLink();
  }, []);

  useEffect(() => {
    if (link.status !== 'settled') shownPaths.add(pathname);
    if (!isLoading) noteFirstAnswer(isAuthenticated);
    if (!enabled || link.status !== 'held') return;

    const decision = initialLinkDecision({
      path: link.path,
      visited: shownPaths.has(pathnameOf(link.path)),
      signedOutAtLaunch,
      authLoading: isLoading,
      authenticated: isAuthenticated,
      firstSegment,
    });
    if (decision === 'wait') return;
    settle();
    if (decision === 'navigate') router.navigate(link.path as Href);
  }, [enabled, link, pathname, isLoading, isAuthenticated, firstSegment, router]);
}
