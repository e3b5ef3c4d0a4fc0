import type { ChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { showAlert } from '@/services/alerts';
import { shareText } from '@/services/device/files/downloads';
import { canSaveInTab } from '@/services/device/media/mediaLibrary';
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
  const result = await saveRemoteImageToPhotosLibrary(image);
  // Browsers show images from any site, but most sites don't let another page download them.
  const isOpened =
    !result.ok && canSaveInTab() && !isProtectedFileLink(image.url) && (await openOutside(image.url));
  if (!isOpened) showSaveResult(result, copy);
}

function showSaveResult(result: SavedImage, { text }: ChatSecondaryCopy) {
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
  // A browser has downloaded the image, and shows that itself.
}

/** Shares an image that the service has generated, or its link if the device can't share files. */
export async function shareGeneratedImage(image: ShownImage, { text }: ChatSecondaryCopy) {
  haptics.mediumImpact();
  try {
    if (!(await shareImageFile(image))) await shareText(image.url);
  } catch {
    showAlert(text('action.error'), text('media.couldNotShare'));
  }
}

/** Shares an image from any site, or its link. If the image can't be downloaded, it is opened instead. */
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

/** Opens the image in a browser, or as a file if its link needs the app's session. */
export async function openLinkedImage(image: ShownImage, { text }: ChatSecondaryCopy) {
  haptics.lightImpact();
  // The image may have been loaded with a fresh link, as its own has expired.
  const { uri, headers } = image.source ?? { uri: image.url };
  const isOpened =
    headers || isProtectedFileLink(uri)
      ? await shareImageFile(image, { isForOthers: false }).catch(() => false)
      : await openOutside(uri);
  if (!isOpened) showAlert(text('action.error'), text('media.couldNotOpen'));
}
