// Adds picked, pasted and dropped files to a `tray`. After a failure, these functions show an alert and don't reject.

import { type ChatSecondaryCopy, getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { composerTexts } from '@/i18n/composerTexts.copy';
import { currentCopy } from '@/i18n/copy';
import { currentIosUiText } from '@/i18n/uiText';
import { DOCUMENT_TYPES } from '@/media/data/documentTypes';
import { showAlert } from '@/services/alerts';
import { writeCacheFile } from '@/services/device/files/localFiles';
import {
  pickDocuments,
  pickPhotos,
  recoverPhotos,
  reportsCancelledPick,
  takePhoto,
} from '@/services/device/files/pickers';
import type { PickedDocument, PickedPhoto, PickedPhotos } from '@/services/device/files/pickers.types';
import { readClipboardImage } from '@/services/device/input/pastedImages';
import { convertHeifPhotos, ensureJpegImage } from '@/services/device/media/readableImage';
import { announce } from '@/services/device/screen/announce';
import { haptics } from '@/services/device/system/haptics';
import { type AttachmentTray, newAttachmentId } from './attachmentTray';
import {
  createAttachmentFromPastedFileUri,
  createAttachmentFromPastedImage,
  inferImageMimeType,
} from './imageFiles';
import type { PendingAttachment } from './pendingAttachment';
import { photoPickerRecord } from './photoPickerRecord';
import { showFileLimit } from './showFileLimit';
import { textDocument } from './textDocument';
import { isImageUploadType } from './uploadTypes';

const IMAGE_QUALITY = 0.8;

/**
 * Derived from the parameter of `text`, so a key that the copy doesn't have fails to compile.
 */
type TextKey = Parameters<ChatSecondaryCopy['text']>[0];

/**
 * Reads the copy at the time of the call, because hooks such as `useCopy` don't work outside
 * components. Names follow the message after a blank line, one on each line. Without names,
 * `filter(Boolean)` drops the empty string, so no blank lines trail.
 */
function showMessage(title: TextKey, message: TextKey, names: string[] = []) {
  const { text } = currentCopy(getChatSecondaryCopy);
  showAlert(text(title), [text(message), names.join('\n')].filter(Boolean).join('\n\n'));
}

/**
 * Fills in what a picker left out, with `||` so that empty strings count as missing too. The type
 * is inferred from the `uri` if there is no name, not from the made-up one: a nameless photo at
 * `/a.PNG` becomes `image/png`.
 */
const describeImage = ({ uri, name, mimeType, size }: PickedPhoto) => ({
  uri,
  size,
  name: name || `image-${Date.now()}.jpg`,
  mimeType: mimeType || inferImageMimeType(name || uri),
});

/** Some pickers ignore the limit. Returns whether all files were added. */
function addWithinLimit(tray: AttachmentTray, files: PendingAttachment[]) {
  // Has to be computed before `tray.add` uses up the slots. With 2 free slots, 2 files fit, but
  // after adding them 0 slots are free and the same comparison would report too many.
  const isTooMany = files.length > tray.freeSlots();
  if (tray.add(files)) haptics.success();
  if (isTooMany) showFileLimit(tray.max);
  return !isTooMany;
}

/**
 * The record exists from before the picker opens until the photos are attached. `attachPicked`
 * catches its own errors, so a failed pick doesn't skip the removal at the end.
 */
export async function attachImages(tray: AttachmentTray, source: 'camera' | 'library') {
  const pickerRecord = photoPickerRecord();
  // If Android ends the app while the picker is open, the next start finds this record and recovers the photos.
  void pickerRecord.write({});
  // With `asPicked`, the picker leaves the conversion to `attachPhotos`, which names the photos that fail.
  const pick = () =>
    source === 'camera'
      ? takePhoto({ quality: IMAGE_QUALITY, crop: 'free', asPicked: true })
      : pickPhotos({ quality: IMAGE_QUALITY, limit: tray.freeSlots(), asPicked: true });
  // The source is part of the text key: `camera` gives `attachment.cameraPermission`.
  const attaching = attachPicked(tray, pick, `attachment.${source}Permission`);
  // Phones close the picker first and then load the photos, so a message that is sent meanwhile has to wait for them.
  await (reportsCancelledPick ? tray.whileReading(attaching) : attaching);
  void pickerRecord.remove();
}

/**
 * Takes the same path as a fresh pick, with `recoverPhotos` in place of the picker, so conversion,
 * limit and alerts work alike.
 */
export const attachRecoveredPhotos = (tray: AttachmentTray) =>
  attachPicked(tray, recoverPhotos, 'attachment.libraryPermission');

/**
 * Resolves to true only if no photo failed or was left out. A refusal or an error shows its alert
 * and gives undefined, which keeps a waiting message from being sent. An empty pick counts as
 * success, because nothing failed and 0 files never exceed the free slots.
 */
async function attachPicked(
  tray: AttachmentTray,
  pick: () => Promise<PickedPhotos>,
  permissionMessage: TextKey,
) {
  try {
    const picked = await pick();
    if (picked === 'refused') return showMessage('attachment.permissionDenied', permissionMessage);
    // Where `attachImages` doesn't register the whole pick, this makes messages wait for the
    // conversion at least. `whileReading` resolves to nothing, so the result comes from awaiting
    // the same promise again, which doesn't repeat the work.
    const attaching = attachPhotos(tray, picked.map(describeImage));
    await tray.whileReading(attaching);
    return await attaching;
  } catch (error) {
    console.error('Error picking image:', error);
    showMessage('action.error', 'attachment.imageFailed');
  }
}

async function attachPhotos(tray: AttachmentTray, photos: ReturnType<typeof describeImage>[]) {
  const images: PendingAttachment[] = [];
  const failed: string[] = [];
  // Converts one photo after the other, because each takes tens of megabytes.
  for (const image of photos) {
    // The `try` is inside the loop so that one unreadable photo doesn't cost the others.
    try {
      // `id` and `type` come after the spread so that they win over fields of the converted image.
      images.push({ ...(await ensureJpegImage(image)), id: newAttachmentId('img'), type: 'image' });
    } catch (error) {
      console.warn('[AttachmentPicker] HEIC conversion failed:', error);
      failed.push(image.name);
    }
  }
  const allFit = addWithinLimit(tray, images);
  if (failed.length > 0) showMessage('action.error', 'attachment.imageFailed', failed);
  return allFit && failed.length === 0;
}

/**
 * Without `dropped`, the document picker opens; dropped files skip it and are converted first.
 */
export async function attachDocuments(tray: AttachmentTray, dropped?: PickedDocument[]) {
  // The list is empty if only folders were dropped.
  if (dropped?.length === 0) return showMessage('action.error', 'attachment.documentFailed');
  try {
    const picked = dropped
      ? await convertHeifPhotos(dropped)
      : await pickDocuments({ types: DOCUMENT_TYPES, multiple: true });
    // The type follows the MIME type, not the source, so an image picked as a document is still
    // previewed as a picture.
    const documents = picked.map(
      (file): PendingAttachment => ({
        ...file,
        id: newAttachmentId('doc'),
        type: isImageUploadType(file.mimeType ?? '') ? 'image' : 'document',
        mimeType: file.mimeType || 'application/octet-stream',
      }),
    );
    return addWithinLimit(tray, documents);
  } catch (error) {
    console.error('Error picking document:', error);
    showMessage('action.error', 'attachment.documentFailed');
  }
}

/**
 * `guess` is for a paste that may have been text: no alerts are shown, and the image is added only while `isCurrent`
 * returns true.
 */
export async function attachClipboardImage(tray: AttachmentTray, guess?: { isCurrent: () => boolean }) {
  // Stops before the clipboard is read. Undefined means that nothing was added, as in the other
  // early returns here.
  if (tray.freeSlots() === 0) return guess ? undefined : showFileLimit(tray.max);
  try {
    const dataUri = await readClipboardImage();
    if (!dataUri)
      return guess ? undefined : showMessage('attachment.noImage', 'attachment.noImageDescription');
    const image = await createAttachmentFromPastedImage(dataUri);
    // Without a `guess`, the comparison is false and the paste goes on. The check comes after the
    // waiting, when the guess may be out of date, and before `add`, so that an outdated one leaves
    // the tray alone. `add` returns false if the tray filled up meanwhile.
    if (guess?.isCurrent() === false || !tray.add([image])) return;
    haptics.success();
    return true;
  } catch (error) {
    console.warn('Error pasting image:', error);
    if (!guess) showMessage('attachment.pasteError', 'attachment.pasteFailed');
  }
}

export async function attachPastedText(tray: AttachmentTray, pasted: string) {
  if (tray.freeSlots() === 0) return showFileLimit(tray.max);
  const id = newAttachmentId('paste-text');
  const { extension, mimeType, base64 } = textDocument(pasted);
  const name = currentIosUiText(composerTexts, 'Pasted text') + extension;
  try {
    // The new id serves as the folder, so two pastes with the same visible name don't overwrite
    // each other.
    const file = await writeCacheFile({ name, mimeType, folder: id }, { base64 });
    if (!addWithinLimit(tray, [{ ...file, id, type: 'document' }])) return;
    announce(name);
    return true;
  } catch (error) {
    console.warn('[ChatInputArea] Failed to keep pasted text:', error);
    showMessage('attachment.pasteError', 'attachment.documentFailed');
  }
}

export async function attachPastedFiles(tray: AttachmentTray, files: PickedPhoto[]) {
  // Files beyond the free slots are neither converted nor copied. With 2 free slots and 3 files, 2
  // are accepted.
  const accepted = files.slice(0, tray.freeSlots());
  const readable = await convertHeifPhotos(accepted);
  // Each file catches its own error and becomes an empty list, so `Promise.all` doesn't reject and
  // `flat` leaves only the images that worked.
  const imported = await Promise.all(
    readable.map((file) =>
      createAttachmentFromPastedFileUri(file).catch((error: Error) => {
        console.warn('[ChatInputArea] Failed to import pasted image:', error.message);
        return [];
      }),
    ),
  );
  const images = imported.flat();
  // The first test finds files cut off above; the second finds slots that were taken while the
  // files were being read. It stands before `add` for the same reason as in `addWithinLimit`.
  const isTooMany = accepted.length < files.length || images.length > tray.freeSlots();
  if (tray.add(images)) haptics.success();
  if (isTooMany) showFileLimit(tray.max);
  else if (images.length < readable.length) showMessage('attachment.pasteError', 'attachment.pasteFailed');
  // Compares with `files`, not `readable`, so true means that all the pasted files were added.
  return !isTooMany && images.length === files.length;
}
