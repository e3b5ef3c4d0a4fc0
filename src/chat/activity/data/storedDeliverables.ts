/*
 * Brings the files listed in a reply's metadata into the message: documents as attachments, and
 * images, audio and videos as links in the text. Both ways read the same list, from which entries
 * without a URL are dropped, and skip what the message already has. Applying either one again to
 * its own result therefore adds nothing.
 */
import type { MessageAttachment } from '@/attachments/data/messageAttachment';
import { chatTexts } from '@/i18n/chatTexts.copy';
import { currentIosUiText } from '@/i18n/uiText';
import { asNumber, asRecord, asRecords, asText } from '@/services/parse';

type Deliverable = { kind: unknown; url: string; name: string; mimeType: string; size?: number };

/** Returns the files that a turn has created. The service stores them in the reply's metadata. */
const readDeliverables = (metadata: unknown): Deliverable[] =>
  asRecords(asRecord(metadata).deliverables, ({ kind, url, path, mime, bytes }) => ({
    kind,
    url: asText(url) ?? '',
    name: lastSegment(asText(path) ?? '') ?? currentIosUiText(chatTexts, 'Attachment'),
    mimeType: asText(mime) ?? '',
    size: asNumber(bytes) ?? undefined,
  })).filter(({ url }) => url);

/**
 * Ignores a slash at the end and returns undefined for an empty path, so that callers can fall
 * back with `??`.
 */
const lastSegment = (path: string) => path.split('/').findLast(Boolean);

/** Adds the created documents, except those that are already attached. */
export function mergeHarnessDeliverableAttachments(
  attachments: MessageAttachment[] | null | undefined,
  metadata: unknown,
): MessageAttachment[] | undefined {
  const stored = attachments ?? [];
  // Compares names regardless of case. An attachment without a name is known by the last part of
  // its URL.
  const nameOf = ({ name, url }: { name: string; url: string }) =>
    (name || (lastSegment(url) ?? '')).toLowerCase();
  const urls = new Set(stored.map(({ url }) => url));
  const names = new Set(stored.map(nameOf));

  const added = readDeliverables(metadata)
    .filter(({ kind }) => kind === 'document')
    .filter((document) => !urls.has(document.url) && !names.has(nameOf(document)))
    .map(({ url, name, mimeType, size }): MessageAttachment => ({ type: 'file', url, name, mimeType, size }));
  // With nothing to add, the given list itself is returned, and null becomes undefined.
  return added.length > 0 ? [...stored, ...added] : (attachments ?? undefined);
}

/**
 * Square brackets would interfere with the Markdown around the image's name, so "a[1].png" becomes
 * "a1.png". Other kinds, such as documents, get no link.
 */
const mediaLinks = new Map<unknown, (deliverable: Deliverable) => string>([
  ['image', ({ name, url }) => `![${name.replace(/[[\]]/g, '')}](${url})`],
  ['audio', ({ url }) => `[Audio](${url})`],
  ['video', ({ url }) => `[Video](${url})`],
]);

/** Adds links to the images, audio and videos that the text doesn't show yet. */
export function appendHarnessMediaToContent(content: string, metadata: unknown): string {
  const links = readDeliverables(metadata)
    .filter(({ url }) => !content.includes(url))
    .flatMap((deliverable) => mediaLinks.get(deliverable.kind)?.(deliverable) ?? []);
  return links.length > 0 ? [content.trimEnd(), ...links].filter(Boolean).join('\n\n') : content;
}
