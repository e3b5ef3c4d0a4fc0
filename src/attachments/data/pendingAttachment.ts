import type { MessageAttachment } from './messageAttachment';

/** A file in the composer, before it is uploaded. */
export type PendingAttachment = {
  id: string;
  type: 'image' | 'document';
  /** On the device. Only a file that the library hands over has a web address, until it has been fetched. */
  uri: string;
  name: string;
  mimeType: string;
  /** In bytes, when known. */
  size?: number;
  /** It went with an earlier message, and doesn't go up again. */
  uploaded?: MessageAttachment;
};

/** Of a message whose user writes it anew. One without an address tells only what was sent. */
export const filesToResend = (files: MessageAttachment[] = []): PendingAttachment[] =>
  files
    .filter(({ url }) => url)
    .map((uploaded) => ({
      id: `sent-${uploaded.url}`,
      type: uploaded.type === 'image' ? 'image' : 'document',
      uri: uploaded.url,
      name: uploaded.name,
      mimeType: uploaded.mimeType,
      size: uploaded.size,
      uploaded,
    }));

/** It came with a recipe, whose prompt names it. */
export const isRecipeFile = ({ id }: PendingAttachment) => id.startsWith('recipe-');
