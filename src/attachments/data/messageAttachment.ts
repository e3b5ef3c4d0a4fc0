import { asNumber, asOneOf, asRecords, asText } from '@/services/parse';

export const ATTACHMENT_TYPES = ['image', 'file'] as const;

/** An uploaded file, as messages contain it. */
export type MessageAttachment = {
  type: (typeof ATTACHMENT_TYPES)[number];
  url: string;
  name: string;
  mimeType: string;
  /** In bytes, when known. */
  size?: number;
};

/** Also returns files without a URL, because their names still show what was sent. */
export const readMessageAttachments = (value: unknown): MessageAttachment[] =>
  asRecords(value, (file) => ({
    type: asOneOf(ATTACHMENT_TYPES, file.type) ?? 'file',
    url: asText(file.url) ?? '',
    name: asText(file.name) ?? '',
    mimeType: asText(file.mimeType) ?? '',
    size: asNumber(file.size) ?? undefined,
  }));

/** Keeps one file for each URL. */
export const distinctFiles = (files: MessageAttachment[]) => [
  ...new Map(files.map((file) => [file.url, file])).values(),
];
