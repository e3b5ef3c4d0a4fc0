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

/** Keeps a file without a URL, because its name still shows what was sent. */
export const readMessageAttachments = (value: unknown): MessageAttachment[] =>
  asRecords(value, (file) => ({
    type: file.type === 'image' ? 'image' : 'file',
    url: asText(file.url) ?? '',
    name: asText(file.name) ?? '',
    mimeType: asText(file.mimeType) ?? '',
    size: asNumber(file.size) ?? undefined,
  }));

/** Returns each URL once, at its first position. */
export const distinctFiles = (files: MessageAttachment[]) => [
  ...new Map(files.map((file) => [file.url, file])).values(),
];
