import { newAttachmentId } from '@/attachments/data/attachmentTray';
import type { PendingAttachment } from '@/attachments/data/pendingAttachment';
import { asNumber, asRecord, asText, parseJson } from '@/services/parse';

/** Not after a letter or digit, where it belongs to an email address. */
const endsWithMention = (text: string) => /(?:^|[^a-z0-9])@$/i.test(text.slice(-2));

export const opensContexts = (previous: string, next: string) =>
  endsWithMention(next) && !endsWithMention(previous);

export const opensRecipes = (previous: string, next: string) => next === '/' && previous !== '/';

/** "/image a kite" and "/weekly rep", but neither "/etc/hosts" nor a comment in a piece of code. */
export const opensWithCommand = (text: string) => /^\/([\p{L}\p{N}][^\s/]*)?(\s|$)/u.test(text);

const PASTE_MARKER = /\[\[marrowtide-image-paste:([^[\]]+)\]\]/g;

function readMarker(payload: string) {
  try {
    return asRecord(parseJson(decodeURIComponent(payload)));
  } catch {
    return {};
  }
}

/**
 * A native field may put a marker in the place of a pasted image. So can any copied text, which is why
 * only the files that `mayAttach` allows come out. All markers go from the text.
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

/** A text that is too long already, say a dictated one, may still become shorter. */
export const isTooLong = (previous: string, next: string) =>
  next.length > Math.max(MAX_DRAFT_LENGTH, previous.length);

/**
 * What is too much for the field, as it was pasted: null for a last letter or word. Where nothing tells for sure at
 * which letter it begins, it comes with the text around it.
 */
export function pastedTooMuch(previous: string, next: string) {
  if (next.length - previous.length <= ANDROID_TYPING_MAX_INSERT) return null;
  const isBehind = next.startsWith(previous);
  if (isBehind === next.endsWith(previous)) return next;
  return isBehind ? next.slice(previous.length) : next.slice(0, -previous.length);
}

/** Whether the field holds a copied text once more than before. */
export const hasComeIn = (copied: string, previous: string, next: string) =>
  copied !== '' && next.split(copied).length > previous.split(copied).length;

const ANDROID_TYPING_RECENCY_MS = 1200;
/** A keyboard's suggestion brings a whole word. */
const ANDROID_TYPING_MAX_INSERT = 24;

/** A field doesn't say that it was pasted into: it shows in much text at once, or in text without a key. */
export function looksLikeAndroidClipboardPaste(insertedLength: number, msSinceLastKeyPress: number) {
  const followsKey = msSinceLastKeyPress >= 0 && msSinceLastKeyPress < ANDROID_TYPING_RECENCY_MS;
  return insertedLength >= 2 && !(followsKey && insertedLength <= ANDROID_TYPING_MAX_INSERT);
}
