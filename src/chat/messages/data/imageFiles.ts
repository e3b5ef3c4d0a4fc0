import { resolveOwnerImageSource, shouldAttemptResign } from '@/media/data/privateLinks';
import { deleteDownload, downloadFile, shareFile } from '@/services/device/files/downloads';
import type { DownloadedFile } from '@/services/device/files/downloads.types';
import { saveImage } from '@/services/device/media/mediaLibrary';
import { isProtectedFileLink, type MediaSource, mediaDownloadSource } from '@/services/links/links';
import { getCurrentSession } from '@/services/session/session';
import { parseUrl } from '@/services/urls';

/** An image as the user sees it. `source` may be a fresh link that replaces an expired `url`. */
export type ShownImage = { url: string; source: MediaSource | null; chatId?: string | null };

export function isSvgUrl(url: string): boolean {
  const text = url.toLowerCase();
  return /\.svg(?:\?|$)/.test(text) || text.includes('image/svg+xml');
}

export function guessImageExtension(url: string): string {
  if (isSvgUrl(url)) return 'svg';
  const path = parseUrl(url)?.pathname ?? '';
  const extension = /\.(png|webp|jpe?g|heic)$/i.exec(path)?.[1]?.toLowerCase() ?? 'jpg';
  return extension === 'jpeg' ? 'jpg' : extension;
}

export async function downloadImageToCacheFile(image: ShownImage): Promise<DownloadedFile> {
  const { url, chatId } = image;
  const name = `img_${Date.now()}.${guessImageExtension(url)}`;
  try {
    return await downloadFile(await visibleSource(image), name);
  } catch (error) {
    // A phone may show the image from its cache although the link has expired.
    const isRenewable = chatId && shouldAttemptResign(url);
    const renewed = isRenewable && (await resolveOwnerImageSource(chatId, url, await getCurrentSession()));
    if (!renewed) throw error;
    return downloadFile(renewed, name);
  }
}

/** Returns the source of the image that the user sees, with a newer token if it needs one. */
export const visibleSource = async ({ url, source }: ShownImage): Promise<MediaSource> =>
  !source || isProtectedFileLink(source.uri) ? mediaDownloadSource(source?.uri ?? url) : source;

/** Returns false if the file couldn't be shared. Throws if the image can't be downloaded. */
export async function shareImageFile(image: ShownImage, { isForOthers = true } = {}): Promise<boolean> {
  const file = await downloadImageToCacheFile(image);
  try {
    return await shareFile(file, { mimeType: file.mimeType || 'image/jpeg', isForOthers });
  } catch (error) {
    console.warn('File sharing failed:', error);
    return false;
  } finally {
    deleteDownload(file);
  }
}

export type SavedImage =
  { ok: true; place: 'photos' | 'downloads' } | { ok: false; reason: 'permission' | 'error' };

export async function saveRemoteImageToPhotosLibrary(image: ShownImage): Promise<SavedImage> {
  let file: DownloadedFile | undefined;
  try {
    file = await downloadImageToCacheFile(image);
    const outcome = await saveImage(file);
    if (outcome === 'refused') return { ok: false, reason: 'permission' };
    return { ok: true, place: outcome === 'saved' ? 'photos' : 'downloads' };
  } catch (error) {
    console.warn('Save to Photos failed:', error);
    return { ok: false, reason: 'error' };
  } finally {
    if (file) deleteDownload(file);
  }
}
