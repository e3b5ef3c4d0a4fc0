import { newAttachmentId } from '@/attachments/data/attachmentTray';
import type { PendingAttachment } from '@/attachments/data/pendingAttachment';
import { asNumber, asRecord, asText, parseJson } from '@/services/parse';
import { insertedIn } from './draft';

// Recognizes what the user does in the composer's field: "@" opens the contexts, "/" the recipes, and long texts and
// images are pasted.

/** An "@" after a letter or digit belongs to an email address. */
const endsWithMention = (text: string) => /(?:^|[^a-z0-9])@$/i.test(text.slice(-2));

export const opensContexts = (previous: string, next: string) =>
  endsWithMention(next) && !endsWithMention(previous);

export const opensRecipes = (previous: string, next: string) => next === '/' && previous !== '/';

/** Matches "/image a kite" and "/weekly rep", but neither "/etc/hosts" nor a comment in code. */
export const beginsWithCommand = (text: string) => /^\/([\p{L}\p{N}][^\s/]*)?(\s|$)/u.test(text);

// A native text field may insert "[[marrowtide-image-paste:…]]" for a pasted image, with its address and name as
// URI-encoded JSON. No field of this project does so yet.
const PASTE_MARKER = /\[\[marrowtide-image-paste:([^[\]]+)\]\]/g;

function readMarker(payload: string) {
  try {
    return asRecord(parseJson(decodeURIComponent(payload)));
  } catch {
    return {};
  }
}

/**
 * Turns the markers of pasted images into attachments. Any copied text can contain a marker, so `mayAttach` has to
 * allow the file.
 */
export function extractNativePastedImageAttachments(marked: string, mayAttach: (uri: string) => boolean) {
  const attachments: PendingAttachment[] = [];
  const text = marked.replace(PASTE_MARKER, (_marker, payload: string) => {
    const file = readMarker(payload);
    const uri = asText(file.uri);
    const name = asText(file.name);
    if (uri && name && mayAttach(uri)) {
      const mimeType = asText(file.mimeType) ?? 'image/png';
      const size = asNumber(file.size) ?? undefined;
      attachments.push({ id: newAttachmentId('paste-native'), type: 'image', uri, name, mimeType, size });
    }
    return '';
  });
  return { text, attachments };
}

export const MAX_DRAFT_LENGTH = 4000;

/** A text that is too long already, such as a dictated one, can still be shortened. */
export const isTooLong = (previous: string, next: string) =>
  next.length > Math.max(MAX_DRAFT_LENGTH, previous.length);

/**
 * Returns what was pasted before or after the previous text, or otherwise the whole text. Null if it may be a typed
 * word.
 */
export function findLongPaste(previous: string, next: string) {
  if (insertedIn(previous, next).length <= ANDROID_TYPING_MAX_INSERT) return null;
  const isAppended = next.startsWith(previous);
  if (isAppended === next.endsWith(previous)) return next;
  return isAppended ? next.slice(previous.length) : next.slice(0, -previous.length);
}

/** Whether the text contains the copied text once more than before. */
export const wasInserted = (copied: string, previous: string, next: string) =>
  copied !== '' && next.split(copied).length > previous.split(copied).length;

const ANDROID_TYPING_RECENCY_MS = 1200;
/** A keyboard's suggestion inserts a whole word at once. */
const ANDROID_TYPING_MAX_INSERT = 24;

/** Android doesn't report pastes. A paste inserts a lot of text, or some without a recent key press. */
export function looksLikeAndroidClipboardPaste(insertedLength: number, msSinceLastKeyPress: number) {
  const followsKey = msSinceLastKeyPress >= 0 && msSinceLastKeyPress < ANDROID_TYPING_RECENCY_MS;
  return insertedLength >= 2 && !(followsKey && insertedLength <= ANDROID_TYPING_MAX_INSERT);
}
