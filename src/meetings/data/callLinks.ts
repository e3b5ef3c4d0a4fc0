import { parseUrl } from '@/services/urls';

const CALL_HOSTS = [
  ['Zoom', /zoom\.(?:us|com)/i],
  ['Google Meet', /meet\.google\.com/i],
  ['Teams', /teams\.(?:microsoft|live)\.com/i],
] as const;

/** The name may be anywhere in the text, as people paste whole invitations. */
export const detectPlatformFromUrl = (text: string) =>
  CALL_HOSTS.find(([, host]) => host.test(text))?.[0] ?? null;

/** Without the punctuation after the link. */
const LINK = /(?:https?:\/\/)?(?:[\w-]+\.)+[a-z]+\/[^\s<>"]*[^\s<>"().,;:!?]/gi;

/** Returns the link to the call in a pasted invitation. Without one, returns the text, which the service refuses. */
export function findCallLink(text: string) {
  const links = text.match(LINK) ?? [];
  // The first link to Zoom may be that of a file for the calendar.
  const link = links.find(describeMeetingUrl) ?? links.find(detectPlatformFromUrl);
  if (!link) return text.trim();
  const address = /^https?:/i.test(link) ? link : `https://${link}`;
  // Outlook and Google Calendar link to a page of their own, which leads to the call.
  const { searchParams } = parseUrl(address) ?? {};
  const wrapped = searchParams?.get('url') ?? searchParams?.get('q') ?? '';
  return detectPlatformFromUrl(wrapped) ? wrapped : address;
}

/** Returns the link's room or meeting, as an interface text and its placeholder's value. */
export function describeMeetingUrl(text: string) {
  const room = /meet\.google\.com\/([a-z]{3}-[a-z]{4}-[a-z]{3})/i.exec(text)?.[1];
  if (room) return { wording: 'Room {{p0}}', p0: room.toLowerCase() } as const;
  const id = /zoom\.(?:us|com)\/(?:j|s|my|w)\/([\w.-]+)/i.exec(text)?.[1];
  return id ? ({ wording: 'Meeting {{p0}}', p0: id } as const) : null;
}
