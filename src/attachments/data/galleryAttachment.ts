import { composerTexts } from '@/i18n/composerTexts.copy';
import type { PendingAttachment } from './pendingAttachment';

type LibraryAsset = {
  id: string;
  asset_type: string;
  public_url: string;
  title?: string | null;
  mime_type?: string | null;
  file_size_bytes?: number | null;
};

/** Makes an attachment from a library file. Returns null for videos and audio, which a message can't contain. */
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
