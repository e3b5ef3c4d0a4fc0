import { getAppBaseUrl } from '@/services/requests';

const DEVELOPMENT_LAUNCHER = 'expo-development-client';

/** Links that begin with these belong to the sign-in or to development builds, and aren't opened after the sign-in. */
const NEVER_PENDING = new Set([
  'auth',
  'login',
  'callback',
  'onboarding',
  'ai-consent',
  '(auth)',
  DEVELOPMENT_LAUNCHER,
]);

const webHost = () => new URL(getAppBaseUrl()).host.replace(/^www\./, '');

/** Returns the link without its scheme and host, or null if it doesn't lead into this app. */
function stripOrigin(link: string): string | null {
  const inAppScheme = link.match(/^marrowtide:\/{2,3}/i);
  if (inAppScheme) return link.slice(inAppScheme[0].length);

  const web = link.match(/^https:\/\/(?:www\.)?([^/?#]+)(.*)$/is);
  return web?.[1]?.toLowerCase() === webHost() ? (web[2] ?? '') : null;
}

/** Returns the in-app path of a link that may wait until the user has signed in, or null. */
export function appPathFromDeepLink(link: string | null | undefined): string | null {
  const target = link ? stripOrigin(link.trim()) : null;
  if (target === null) return null;

  const path = `/${target.replace(/#.*$/s, '').replace(/^\/+/, '')}`;
  const firstSegment = path.slice(1).split(/[/?]/, 1)[0]?.toLowerCase() ?? '';
  // With a link that contains "composio", the user returns from connecting another app.
  return NEVER_PENDING.has(firstSegment) || /composio/i.test(path) ? null : path;
}

export const pathnameOf = (path: string) => path.replace(/\?.*$/s, '').replace(/\/+$/, '') || '/';

export type LinkSituation = {
  path: string;
  /** Whether the router has shown the path. */
  wasShown: boolean;
  /** Whether the user first had to sign in or finish the setup. Null until that is known. */
  signedOutAtLaunch: boolean | null;
  authLoading: boolean;
  authenticated: boolean;
  /** Of the screen that is shown now. */
  firstSegment: string | undefined;
};

/**
 * Decides about the link that started the app: "wait" until the user may see its screen, "navigate" there, or "drop"
 * it.
 */
export function initialLinkDecision(situation: LinkSituation): 'wait' | 'drop' | 'navigate' {
  const { path, wasShown, signedOutAtLaunch, authLoading, authenticated, firstSegment } = situation;
  if (authLoading || signedOutAtLaunch === null) return 'wait';
  // Before a sign-in, the router may have had the path without showing its screen.
  if (wasShown && !signedOutAtLaunch) return 'drop';
  if (!authenticated || !firstSegment || firstSegment === '(auth)') return 'wait';
  return pathnameOf(path) === '/' ? 'drop' : 'navigate';
}
