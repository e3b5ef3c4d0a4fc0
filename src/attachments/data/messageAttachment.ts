import { asNumber, asRecords, asText } from '@/services/parse';

/** An uploaded file as messages carry it. */
export type MessageAttachment = {
  type: 'image' | 'file';
  url: string;
  name: string;
  mimeType: string;
  /** In bytes, when known. */
  size?: number;
};

/** A file without an address is kept: its name still tells what was sent. */
export const readMessageAttachments = (value: unknown): MessageAttachment[] =>
  asRecords(value, (file) => ({
    type: file.type === 'image' ? 'image' : 'file',
    url: asText(file.url) ?? '',
    name: asText(file.name) ?? '',
    mimeType: asText(file.mimeType) ?? '',
    size: asNumber(file.size) ?? undefined,
  }));

/** Each address once, in the place where it first stood. */
export const distinctFiles = (files: MessageAttachment[]) => [
  ...new Map(files.map((file) => [file.url, file])).values(),
];
