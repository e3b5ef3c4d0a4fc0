/*
 * Decides whether a model can take the waiting attachments, and sums those attachments up in one
 * short line of text.
 */
import { formatBytes } from '@/library/data/formatBytes';
import type { ModelSelectorCopy } from '@/models/selector/modelSelector.copy';
import { asNumber } from '@/services/parse';
import type { ModelInfo } from '@/services/user/userInitPayload';

/** The fields of an attachment in the composer that the selector uses. */
export type WaitingAttachment = { type: string; name?: string; size?: number | null };

/**
 * One unreadable attachment is enough to fail, and an empty list passes. Types other than image
 * all need the file modality.
 */
export const canModelReadAttachments = (model: ModelInfo, attachments: readonly WaitingAttachment[]) =>
  attachments.every(({ type }) =>
    type === 'image'
      ? model.supports_vision || model.input_modalities.includes('image')
      : model.input_modalities.includes('file'),
  );

/** "report.pdf · 2.0 KB", or "3 attachments · 3.0 MB". */
export function describeAttachments(attachments: readonly WaitingAttachment[], copy: ModelSelectorCopy) {
  const [first, second] = attachments;
  if (!first) return '';
  const label = second
    ? copy.attachments.several(attachments.length)
    : first.name || copy.attachments.unnamed;
  // A missing size counts as 0, so 2048 and null add up to 2048. Without a size text the label
  // stands alone.
  const size = formatBytes(attachments.reduce((total, { size }) => total + (asNumber(size) ?? 0), 0));
  return size ? `${label} · ${size}` : label;
}
