import { composerTexts } from '@/i18n/composerTexts.copy';
import type { PendingAttachment } from './pendingAttachment';

/** What is read of a file of the library. */
type LibraryAsset = {
  id: string;
  asset_type: string;
  public_url: string;
  title?: string | null;
  mime_type?: string | null;
  file_size_bytes?: number | null;
};

/** Null for videos and sounds, which no message takes. */
export function mediaAssetToPendingAttachment(
  asset: LibraryAsset,
  locale: unknown,
): PendingAttachment | null {
  if (asset.asset_type === 'video' || asset.asset_type === 'audio') return null;
  const isImage = asset.asset_type === 'image';
  return {
    id: asset.id,
    type: isImage ? 'image' : 'document',
    uri: asset.public_url,
    name: asset.title || composerTexts(locale)[isImage ? 'Library image' : 'Library file'],
    mimeType: asset.mime_type || (isImage ? 'image/png' : 'application/octet-stream'),
    size: asset.file_size_bytes ?? 0,
  };
}
