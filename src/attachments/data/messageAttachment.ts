import { asNumber, asRecords, asText } from '@/services/parse';

/** An uploaded file, as messages contain it. */
export type MessageAttachment = {
  type: 'image' | 'file';
  url: string;
  name: string;
  mimeType: string;
  /** In bytes, when known. */
  size?: number;
};

/** Also returns files without a URL, because their names still show what was sent. */
export const readMessageAttachments = (value: unknown): MessageAttachment[] =>
  asRecords(value, (file) => ({
    type: file.type === 'image' ? 'image' : 'file',
    url: asText(file.url) ?? '',
    name: asText(file.name) ?? '',
    mimeType: asText(file.mimeType) ?? '',
    size: asNumber(file.size) ?? undefined,
  }));

/** Keeps one file for each URL. */
export const distinctFiles = (files: MessageAttachment[]) => [
  ...new Map(files.map((file) => [file.url, file])).values(),
];
