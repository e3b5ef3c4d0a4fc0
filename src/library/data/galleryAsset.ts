import { asNumber, asOneOf, asRecord, asText, isRecord } from '@/services/parse';
import { stripCanvasMarkers } from '@/turns/data/marks/stripCanvasMarkers';

const ASSET_TYPES = ['image', 'video', 'audio', 'file'] as const;
export type AssetType = (typeof ASSET_TYPES)[number];

/** A file of the library, uploaded by the user or generated in a chat. */
export type GalleryAsset = ReturnType<typeof readGalleryAsset>;

export function readGalleryAsset(asset: Record<string, unknown>) {
  const metadata = asRecord(asset.metadata);
  return {
    id: asText(asset.id) ?? '',
    title: asText(asset.title),
    asset_type: asOneOf(ASSET_TYPES, asset.asset_type) ?? 'file',
    /** Anything but "upload" means that the assistant made the file. */
    source: asText(asset.source) ?? '',
    mime_type: asText(asset.mime_type) ?? '',
    public_url: asText(asset.public_url) ?? '',
    thumbnail_url: asText(asset.thumbnail_url),
    /** A picture that the service makes of a document, or of an image in a format that few devices can show. */
    preview_url: asText(asset.preview_url),
    preview_generated_at: asText(asset.preview_generated_at),
    storage_path: asText(asset.storage_path) ?? '',
    file_size_bytes: asNumber(asset.file_size_bytes),
    created_at: asText(asset.created_at),
    width: asNumber(asset.width),
    height: asNumber(asset.height),
    duration_seconds: asNumber(asset.duration_seconds),
    chat_id: asText(asset.chat_id),
    /** The prompt as the user wrote it, without what the app had added about an open document. */
    prompt: asText(stripCanvasMarkers(asText(asset.prompt) ?? ''))?.trim() ?? null,
    metadata: {
      thumbnailUrl: asText(metadata.thumbnailUrl),
      coverImageUrl: asText(metadata.coverImageUrl),
      kind: asText(metadata.kind),
      preview_permanent_failure: Boolean(metadata.preview_permanent_failure),
    },
  };
}

export type LibraryStorage = NonNullable<ReturnType<typeof readStorage>>;

export const readStorage = (storage: unknown) =>
  isRecord(storage)
    ? {
        usageBytes: asNumber(storage.usageBytes) ?? 0,
        /** 0 means that there is no limit. */
        limitBytes: asNumber(storage.limitBytes) ?? 0,
        percentUsed: asNumber(storage.percentUsed) ?? 0,
        isNearLimit: storage.isNearLimit === true,
        isOverLimit: storage.isOverLimit === true,
      }
    : null;

const SPREADSHEET_TYPES = [
  'text/csv',
  'application/csv',
  'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
  'application/vnd.ms-excel',
  'application/vnd.ms-excel.sheet.macroenabled.12',
];

const PREVIEWED_TYPES = new Set([
  ...SPREADSHEET_TYPES,
  'application/pdf',
  'application/msword',
  'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
  'application/vnd.openxmlformats-officedocument.presentationml.presentation',
  ...'json ld+json yaml x-yaml xml javascript ecmascript typescript x-sh x-python x-httpd-php toml graphql x-ndjson'
    .split(' ')
    .map((subtype) => `application/${subtype}`),
]);

export function isPreviewPending(asset: GalleryAsset) {
  const { asset_type: type, mime_type: mimeType } = asset;
  if (asset.preview_url || asset.preview_generated_at || asset.metadata.preview_permanent_failure)
    return false;
  if (type === 'image') return mimeType === 'image/heic' || mimeType === 'image/heif';
  return type === 'file' && (mimeType.startsWith('text/') || PREVIEWED_TYPES.has(mimeType));
}

/** The ids as one text, on which an effect can depend. */
export const pendingPreviewKey = (assets: GalleryAsset[]) =>
  assets
    .filter(isPreviewPending)
    .map(({ id }) => id)
    .join(',');

export const isSpreadsheetAsset = ({ mime_type, title }: GalleryAsset) =>
  SPREADSHEET_TYPES.includes(mime_type) || /\.(?:csv|xlsx|xls|xlsm)$/i.test(title ?? '');
