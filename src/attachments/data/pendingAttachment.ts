import type { MessageAttachment } from './messageAttachment';

/** A file that will be sent with a message or used in a voice call. */
export type PendingAttachment = {
  id: string;
  type: 'image' | 'document';
  /** An address on the device, or on the web for a file from the library or from an earlier message. */
  uri: string;
  name: string;
  mimeType: string;
  /** In bytes, when known. */
  size?: number;
  /** Set if the service has the file already, from an earlier message. */
  uploaded?: MessageAttachment;
};

// The composer calls a file "document", and a message "file".
export const SENT_TYPES: Record<PendingAttachment['type'], MessageAttachment['type']> = {
  image: 'image',
  document: 'file',
};

const COMPOSER_TYPES: Record<MessageAttachment['type'], PendingAttachment['type']> = {
  image: 'image',
  file: 'document',
};

/** For a message that the user edits and sends again. Attachments without a URL can't be sent. */
export const filesToResend = (files: MessageAttachment[] = []): PendingAttachment[] =>
  files
    .filter(({ url }) => url)
    .map((uploaded) => ({
      id: `sent-${uploaded.url}`,
      type: COMPOSER_TYPES[uploaded.type],
      uri: uploaded.url,
      name: uploaded.name,
      mimeType: uploaded.mimeType,
      size: uploaded.size,
      uploaded,
    }));

/** Whether the file belongs to a recipe: a saved prompt that names its files. */
export const isRecipeFile = ({ id }: PendingAttachment) => id.startsWith('recipe-');
