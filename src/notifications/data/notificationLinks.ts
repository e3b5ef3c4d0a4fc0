/*
 * Turns the link of a notification, written for the web app, into a route of this app. The link is
 * first parsed against a placeholder origin, then matched by its path, and an id is put into the
 * route only if it passes a strict pattern. What isn't a path gives null, and an unknown path
 * gives the inbox.
 */
import { decodeUrlPart } from '@/services/urls';

const INBOX = '/notifications';
/** The list of contexts, which the service calls projects. */
const PROJECTS = '/(tabs)/projects';

export const isContextInviteType = (type: unknown) =>
  type === 'context_invite' || type === 'context.invite.created';

/**
 * Ids go into routes without encoding, so a character such as "&" or "/" would change the route's
 * meaning. An empty id gives null too.
 */
const safeId = (id: string | null) => (id !== null && /^[\w-]{1,128}$/.test(id) ? id : null);

function parseLink(href: unknown) {
  // "//host/inbox" would otherwise be parsed as a link to another host.
  if (typeof href !== 'string' || !href.startsWith('/') || href.startsWith('//')) return null;
  try {
    return new URL(href, 'https://app.invalid');
  } catch {
    return null;
  }
}

/** Converts a path of the web app: "/meetings?meetingId=7" → "/meeting/7". */
export function notificationHrefToNative(href: unknown, type: unknown): string | null {
  const link = parseLink(href);
  if (!link) return null;

  const isInvite = isContextInviteType(type);
  const toContext = isInvite ? `${PROJECTS}?invite=` : '/context/';
  const route = (start: string, id: string | null, otherwise: string) =>
    safeId(id) ? start + id : otherwise;

  // Matches exactly one segment after the collection. For "/chat/a/b" nothing matches,
  // `collection` is undefined and the switch below decides.
  const [, collection, segment = ''] = /^\/(contexts|chat)\/([^/]+)$/.exec(link.pathname) ?? [];
  // The pathname is still percent-encoded, unlike the values from `searchParams` below.
  if (collection === 'contexts') return route(toContext, decodeUrlPart(segment), isInvite ? PROJECTS : INBOX);
  if (collection === 'chat') return route('/?chatId=', decodeUrlPart(segment), INBOX);

  // Compares the whole path, so "/meetings/" and "/Meetings" reach the default.
  switch (link.pathname) {
    case '/profile':
    case '/automations':
      return '/';
    case '/meetings':
      return route('/meeting/', link.searchParams.get('meetingId'), '/(tabs)/meetings');
    case '/contexts':
      return route(toContext, link.searchParams.get('contextId'), PROJECTS);
    case '/':
      return route('/?chatId=', link.searchParams.get('chatId'), '/');
    default:
      return INBOX;
  }
}

/** The path that the router reports for a screen: "/(tabs)/projects?invite=7" → "/projects". */
export const pathOf = (route: string) => pathAndQueryOf(route.replace(/\?.*/s, ''));

/** The same with the query: "/(tabs)/projects?invite=7" → "/projects?invite=7". */
export const pathAndQueryOf = (route: string) => route.replace(/\/\([^/]*\)/g, '') || '/';
