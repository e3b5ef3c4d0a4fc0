import type { ChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { showAlert } from '@/services/alerts';
import { shareText } from '@/services/device/files/downloads';
import { haptics } from '@/services/device/system/haptics';
import { isProtectedFileLink, openOutside } from '@/services/links/links';
import {
  type SavedImage,
  type ShownImage,
  saveRemoteImageToPhotosLibrary,
  shareImageFile,
} from './imageFiles';

export async function saveShownImage(image: ShownImage, copy: ChatSecondaryCopy) {
  haptics.mediumImpact();
  tellOfSaving(await saveRemoteImageToPhotosLibrary(image), copy);
}

function tellOfSaving(result: SavedImage, { text }: ChatSecondaryCopy) {
  if (!result.ok) {
    if (result.reason === 'permission') {
      showAlert(text('media.photosAccess'), text('media.photosAccessDescription'));
    } else {
      showAlert(text('action.error'), text('media.couldNotSave'));
    }
  } else if (result.place === 'photos') {
    haptics.success();
    showAlert(text('action.saved'), text('media.photosSaved'));
  }
  // A browser tells of its downloads itself.
}

/** Of an image that the service made. Where no files can be shared, its link is. */
export async function shareGeneratedImage(image: ShownImage, { text }: ChatSecondaryCopy) {
  haptics.mediumImpact();
  try {
    if (!(await shareImageFile(image))) await shareText(image.url);
  } catch {
    showAlert(text('action.error'), text('media.couldNotShare'));
  }
}

/** Of an image from anywhere. What can't be fetched to be shared may at least be opened. */
export async function shareLinkedImage(image: ShownImage, alt: string, { text }: ChatSecondaryCopy) {
  haptics.mediumImpact();
  try {
    if (!(await shareImageFile(image))) await shareText(`${alt}: ${image.url}`);
  } catch (error) {
    console.warn('Share failed:', error);
    const isOpened = !isProtectedFileLink(image.url) && (await openOutside(image.url));
    if (!isOpened) showAlert(text('action.error'), text('media.couldNotShareOrOpen'));
  }
}

/** What asks for the session can't be opened by a browser, which has none: it is fetched and handed on. */
export async function openLinkedImage(image: ShownImage, { text }: ChatSecondaryCopy) {
  haptics.lightImpact();
  const isOpened = isProtectedFileLink(image.url)
    ? await shareImageFile(image, { isForOthers: false }).catch(() => false)
    : await openOutside(image.url);
  if (!isOpened) showAlert(text('action.error'), text('media.couldNotOpen'));
}
