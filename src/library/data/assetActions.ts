/*
 * Carries out what the user can do with one library asset: put it in a new chat, copy its address,
 * download it or open it in another app. Downloading and sharing report a failure in a result with
 * `ok`, whereas copying throws, so the two are handled differently. The texts are read while an
 * action runs, not when the module loads.
 */
import { mediaAssetToPendingAttachment } from '@/attachments/data/galleryAttachment';
import { setPendingGalleryAttachments } from '@/chat/composer/stores/galleryHandOff';
import { showChat } from '@/chat/screen/data/showChat';
import { currentCopy } from '@/i18n/copy';
import { shownLocale } from '@/i18n/shownLocale';
import { getLibraryCopy } from '@/library/library.copy';
import { getMediaControlsCopy } from '@/media/mediaControls.copy';
import { showAlert } from '@/services/alerts';
import { copyText } from '@/services/device/system/clipboard';
import { haptics } from '@/services/device/system/haptics';
import type { GalleryAsset } from './galleryAsset';
import { downloadGalleryAsset, shareGalleryAsset } from './saveAsset';

/**
 * `title` is limited to keys of the library copy, so another kind of failure needs its own text
 * there first.
 */
export function showFailure(title: 'deleteFailed' | 'uploadFailed' | 'downloadFailed' | 'couldntOpenFile') {
  const copy = currentCopy(getLibraryCopy);
  showAlert(copy[title], copy.tryAgain);
}

/** Returns false if a message can't contain this type of file. The user is only told so for a video. */
export function addToNewChat(asset: GalleryAsset) {
  const copy = currentCopy(getLibraryCopy);
  if (asset.asset_type === 'video') showAlert(copy.notSupported, copy.videosNoChat);
  const attachment = mediaAssetToPendingAttachment(asset, shownLocale.snapshot());
  if (!attachment) return false;
  haptics.mediumImpact();
  // The hand-off is passed as a callback, so `showChat` decides when the attachment goes to the
  // composer.
  showChat({}, { afterOpening: () => setPendingGalleryAttachments([attachment], { startNewChat: true }) });
  return true;
}

export async function copyAssetUrl(asset: GalleryAsset) {
  const copy = currentCopy(getLibraryCopy);
  try {
    await copyText(asset.public_url);
  } catch {
    // Returning here keeps the success haptic and the "copied" alert from following a failure.
    return showAlert(copy.unavailable, copy.tryAgain);
  }
  haptics.success();
  showAlert(copy.copied, copy.urlCopied);
}

/**
 * Two failure reasons have a text of their own, and any other gets the general download message. A
 * success of a kind other than photos or music gives only the haptic.
 */
export async function downloadAsset(asset: GalleryAsset) {
  const result = await downloadGalleryAsset(asset);
  const copy = currentCopy(getLibraryCopy);
  if (result.ok) {
    haptics.success();
    if (result.kind === 'saved-to-photos') showAlert(copy.saved, copy.savedToPhotos);
    if (result.kind === 'saved-to-music')
      showAlert(copy.saved, currentCopy(getMediaControlsCopy).savedToMusic);
  } else if (result.reason === 'permission') showAlert(copy.permissionNeeded, copy.allowPhotos);
  else if (result.reason === 'unavailable') showAlert(copy.unavailable, copy.sharingUnavailable);
  else showFailure('downloadFailed');
}

/** Opens the share sheet, which offers the apps that can open the file. Computers save the file instead. */
export async function openAssetFile(asset: GalleryAsset) {
  if (!(await shareGalleryAsset(asset)).ok) showFailure('couldntOpenFile');
}
