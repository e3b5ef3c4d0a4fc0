import { asText } from '@/services/parse';
import { isBeingProcessed, readDocument } from './contextDocument';

export type DocumentBody =
  | { kind: 'pdf' | 'image'; url: string }
  | { kind: 'html'; html: string }
  | { kind: 'text'; text: string; isMarkdown: boolean }
  | {
      kind: 'none';
      reason: 'preview.ragDenied' | 'preview.notReady' | 'preview.noText';
      /** Whether the document may have a text later. */
      isProcessing?: boolean;
    };

export function isRemoteLink(link: string) {
  try {
    return /^https?:$/.test(new URL(link).protocol);
  } catch {
    return false;
  }
}

/** Whether a text has a heading, "# Title", and at least one more heading, list item, quote or code block. */
const readsLikeMarkdown = (text: string) =>
  /^#{1,6}\s+\S/m.test(text) && (text.match(/^(?:#{1,6}\s|[-*+]\s|>\s|```)/gm) ?? []).length > 1;

/** Chooses the document's file if the app can display it, or else its text. */
export function chooseDocumentBody(content: Record<string, unknown>): DocumentBody {
  const type = content.file_type;
  const mimeType = asText(content.mime_type)?.toLowerCase() ?? '';
  const name = asText(content.name)?.toLowerCase() ?? '';
  const url = asText(content.file_url);

  if (url && isRemoteLink(url)) {
    if (type === 'pdf' || mimeType === 'application/pdf' || name.endsWith('.pdf'))
      return { kind: 'pdf', url };
    if (type === 'image' || mimeType.startsWith('image/') || /\.(png|jpe?g|gif|webp|bmp|hei[cf])$/.test(name))
      return { kind: 'image', url };
  }

  const html = (type === 'word' && asText(content.docx_html)) || asText(content.grid_html);
  if (html) return { kind: 'html', html };

  const text = asText(content.original_content);
  if (!text)
    return {
      kind: 'none',
      reason: content.processing_status === 'completed' ? 'preview.noText' : 'preview.notReady',
      isProcessing: isBeingProcessed(readDocument(content)),
    };
  const isMarkdown =
    type === 'markdown' ||
    mimeType.includes('markdown') ||
    /\.(md|markdown)$/.test(name) ||
    (type === 'text' && readsLikeMarkdown(text));
  return { kind: 'text', text, isMarkdown };
}
