import { type Href, usePathname, useRouter, useSegments } from 'expo-router';
import { useEffect } from 'react';
import { setup } from '@/auth/stores/setup';
import { createStore, useStore } from '@/services/createStore';
import { getLaunchLink, readPendingPath, storePendingPath } from '@/services/device/system/launchLink';
import { useAuth } from '@/services/session/AuthProvider';
import { appPathFromDeepLink, initialLinkDecision, pathnameOf } from './launchLink';

/**
 * The link that started the app, or that has arrived during the sign-in or the setup: `unread → reading → pending →
 * settled`. It is pending until the user may see its screen.
 */
type LaunchLink =
  { status: 'unread' } | { status: 'reading' } | { status: 'pending'; path: string } | { status: 'settled' };

const launchLink = createStore<LaunchLink>({ status: 'unread' });
/** The paths shown since the app started: the router may have opened the link already. */
const shownPaths = new Set<string>();
let signedOutAtLaunch: boolean | null = null;
let wasSentToSetup = false;

function noteFirstAuthState(isAuthenticated: boolean) {
  signedOutAtLaunch ??= !isAuthenticated;
}

/** Keeps the link's path when the page is reloaded during the sign-in or the setup. */
const storeLinkPath = (path: string | null) => void storePendingPath(path).catch(() => {});

function finishLaunchLink() {
  launchLink.set({ status: 'settled' });
  shownPaths.clear();
  storeLinkPath(null);
}

/** Opens a link of this app once the user may see it, even if the page is reloaded before that. */
export function openOnceAllowed(path: string) {
  launchLink.set({ status: 'pending', path });
  storeLinkPath(path);
}

async function readLaunchLink() {
  launchLink.set({ status: 'reading' });
  const link = await getLaunchLink().catch(() => null);
  const path = appPathFromDeepLink(link) ?? (await readPendingPath().catch(() => null));
  if (path) openOnceAllowed(path);
  else finishLaunchLink();
}

/**
 * Opens the link that started the app, or that has arrived during the sign-in or the setup, once the user may see it. At
 * the start, the router has usually done so already, unless the user first had to sign in or to finish the setup.
 */
export function useInitialDeepLink(canShowScreens: boolean) {
  const { isLoading, isAuthenticated } = useAuth();
  const pathname = usePathname();
  const [firstSegment] = useSegments();
  const router = useRouter();
  const link = useStore(launchLink);
  const setupStep = useStore(setup);

  useEffect(() => {
    if (launchLink.snapshot().status === 'unread') readLaunchLink();
  }, []);

  useEffect(() => {
    if (link.status !== 'settled') shownPaths.add(pathname);
    if (!isLoading) noteFirstAuthState(isAuthenticated);
    // At the start, the step may change between the render and this effect.
    const step = setup.snapshot();
    if (step === 'onboarding' || step === 'consent') wasSentToSetup = true;
    if (!canShowScreens || link.status !== 'pending') return;

    // For the link, an unfinished setup is the same as a missing sign-in.
    const decision = initialLinkDecision({
      path: link.path,
      wasShown: shownPaths.has(pathnameOf(link.path)),
      signedOutAtLaunch: signedOutAtLaunch || wasSentToSetup,
      authLoading: isLoading || step !== 'done',
      authenticated: isAuthenticated,
      firstSegment,
    });
    if (decision === 'wait') return;
    finishLaunchLink();
    if (decision === 'navigate') router.navigate(link.path as Href);
  }, [canShowScreens, link, pathname, isLoading, isAuthenticated, firstSegment, setupStep, router]);
}
