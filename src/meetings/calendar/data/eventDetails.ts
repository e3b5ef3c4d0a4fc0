import type { CalendarAttendee } from '@/meetings/data/calendar/events';
import { detectPlatformFromUrl } from '@/meetings/data/callLinks';
import type { MeetingTextKey } from '@/meetings/data/meetingFormats';

/** Identifies the notes among the forms of an event. */
export const NOTES_FORM = 'notes';
export const MAX_NOTES_LENGTH = 5000;

export const REPLY_LABELS = new Map<string | null, MeetingTextKey>([
  ['accepted', 'calendar.going'],
  ['declined', 'calendar.declined'],
  ['tentative', 'calendar.maybe'],
  ['needsAction', 'calendar.noReply'],
]);

/** The call's provider, such as "Zoom", or null if unknown. */
export function platformName(link: string) {
  const platform = detectPlatformFromUrl(link);
  return platform === 'Teams' ? 'Microsoft Teams' : platform;
}

/** Without a name, "first.last@…" gives "First Last". */
export const displayName = ({ name, email }: Pick<CalendarAttendee, 'name' | 'email'>, fallback: string) =>
  name ??
  email
    ?.replace(/@.*/s, '')
    .replace(/[._]/g, ' ')
    .replace(/\b[a-z]/g, (letter) => letter.toUpperCase()) ??
  fallback;

/** Returns "AV" for "Asha Devi Verma", and "AS" for "Asha". */
export function getInitials(text: string) {
  const [first = [], ...others] = text
    .trim()
    .split(/\s+/)
    // Devanagari and Bengali join letters with a virama. Splitting them would show half a character.
    .map((word) => word.match(/.(?:[\u094d\u09cd].)*/gsu) ?? []);
  const second = text.includes('@') ? '' : (others.at(-1)?.[0] ?? first[1] ?? '');
  return `${first[0] ?? '?'}${second}`.toUpperCase();
}

const ENTITIES: Record<string, string> = {
  nbsp: ' ',
  amp: '&',
  lt: '<',
  gt: '>',
  quot: '"',
  apos: "'",
  '#39': "'",
};

/** Some calendars store descriptions as HTML. */
export const toPlainText = (html: string | null) =>
  (html ?? '')
    .replace(/\r\n?/g, '\n')
    .replace(/<br\s*\/?>|<\/(?:p|li|div|h\d)>/gi, '\n')
    // In plain text, Outlook writes links and addresses in such brackets.
    .replace(/<\/?[a-z][a-z\d]*(?:\s[^<>]*)?\/?>|<!--.*?-->/gis, ' ')
    .replace(/&(nbsp|amp|lt|gt|quot|apos|#39);/gi, (_, name: string) => ENTITIES[name.toLowerCase()] ?? '')
    .replace(/[ \t]+/g, ' ')
    .replace(/ ?\n ?/g, '\n')
    .replace(/\n{3,}/g, '\n\n')
    .trim();
