import { type ChatSecondaryCopy, getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { composerTexts } from '@/i18n/composerTexts.copy';
import { currentCopy } from '@/i18n/copy';
import { currentIosUiText } from '@/i18n/uiText';
import { DOCUMENT_TYPES } from '@/media/data/documentTypes';
import { showAlert } from '@/services/alerts';
import { writeCacheFile } from '@/services/device/files/localFiles';
import { photosFromBefore, pickDocuments, pickPhotos, takePhoto } from '@/services/device/files/pickers';
import type { PickedDocument, PickedPhoto, PickedPhotos } from '@/services/device/files/pickers.types';
import { readClipboardImage } from '@/services/device/input/pastedImages';
import { ensureJpegImage, makeReadable } from '@/services/device/media/readableImage';
import { announce } from '@/services/device/screen/announce';
import { haptics } from '@/services/device/system/haptics';
import { type AttachmentTray, newAttachmentId } from './attachmentTray';
import {
  createAttachmentFromPastedFileUri,
  createAttachmentFromPastedImage,
  inferImageMimeType,
} from './imageFiles';
import { openPicker } from './openPicker';
import type { PendingAttachment } from './pendingAttachment';
import { tellFileLimit } from './tellFileLimit';
import { textDocument } from './textDocument';
import { isImageUploadType } from './uploadTypes';

// Each source ends its own failures in an alert, and passes none on.

const IMAGE_QUALITY = 0.8;

type TextKey = Parameters<ChatSecondaryCopy['text']>[0];

function tell(title: TextKey, message: TextKey, names: string[] = []) {
  const { text } = currentCopy(getChatSecondaryCopy);
  showAlert(text(title), [text(message), names.join('\n')].filter(Boolean).join('\n\n'));
}

const describeImage = ({ uri, name, mimeType, size }: PickedPhoto) => ({
  uri,
  size,
  name: name || `image-${Date.now()}.jpg`,
  mimeType: mimeType || inferImageMimeType(name || uri),
});

/** Not every picker keeps its user to the free places. Tells whether there was room for all. */
function addFitting(tray: AttachmentTray, files: PendingAttachment[]) {
  const isTooMany = files.length > tray.freeSlots();
  if (tray.add(files)) haptics.success();
  if (isTooMany) tellFileLimit(tray.max);
  return !isTooMany;
}

export async function attachImages(tray: AttachmentTray, source: 'camera' | 'library') {
  const note = openPicker();
  void note.write({});
  const pick = () =>
    source === 'camera'
      ? takePhoto({ quality: IMAGE_QUALITY, crop: 'free', asPicked: true })
      : pickPhotos({ quality: IMAGE_QUALITY, limit: tray.freeSlots(), asPicked: true });
  await attachPicked(tray, pick, `attachment.${source}Permission`);
  void note.remove();
}

/** Those for which the system ended the app while they were picked. */
export const attachImagesFromBefore = (tray: AttachmentTray) =>
  attachPicked(tray, photosFromBefore, 'attachment.libraryPermission');

async function attachPicked(tray: AttachmentTray, pick: () => Promise<PickedPhotos>, refusal: TextKey) {
  try {
    const picked = await pick();
    if (picked === 'refused') return tell('attachment.permissionDenied', refusal);
    await tray.whileReading(attachPhotos(tray, picked.map(describeImage)));
  } catch (error) {
    console.error('Error picking image:', error);
    tell('action.error', 'attachment.imageFailed');
  }
}

async function attachPhotos(tray: AttachmentTray, photos: ReturnType<typeof describeImage>[]) {
  const images: PendingAttachment[] = [];
  const failed: string[] = [];
  // One after the other: a decoded photo takes tens of megabytes.
  for (const image of photos) {
    try {
      images.push({ ...(await ensureJpegImage(image)), id: newAttachmentId('img'), type: 'image' });
    } catch (error) {
      console.warn('[AttachmentPicker] HEIC conversion failed:', error);
      failed.push(image.name);
    }
  }
  const hadRoom = addFitting(tray, images);
  if (failed.length > 0) tell('action.error', 'attachment.imageFailed', failed);
  return hadRoom && failed.length === 0;
}

/** Takes the files that were dropped. Without any, the user picks some. */
export async function attachDocuments(tray: AttachmentTray, dropped?: PickedDocument[]) {
  // Only folders were dropped, which can't be attached.
  if (dropped?.length === 0) return tell('action.error', 'attachment.documentFailed');
  try {
    const picked = dropped
      ? await makeReadable(dropped)
      : await pickDocuments({ types: DOCUMENT_TYPES, multiple: true });
    const documents = picked.map(
      (file): PendingAttachment => ({
        ...file,
        id: newAttachmentId('doc'),
        type: isImageUploadType(file.mimeType ?? '') ? 'image' : 'document',
        mimeType: file.mimeType || 'application/octet-stream',
      }),
    );
    return addFitting(tray, documents);
  } catch (error) {
    console.error('Error picking document:', error);
    tell('action.error', 'attachment.documentFailed');
  }
}

/** `guess` is given when the user may not have pasted an image at all: then nothing is alerted. */
export async function attachClipboardImage(tray: AttachmentTray, guess?: { isCurrent: () => boolean }) {
  if (tray.freeSlots() === 0) return guess ? undefined : tellFileLimit(tray.max);
  try {
    const dataUri = await readClipboardImage();
    if (!dataUri) return guess ? undefined : tell('attachment.noImage', 'attachment.noImageDescription');
    const image = await createAttachmentFromPastedImage(dataUri);
    if (guess?.isCurrent() !== false && tray.add([image])) haptics.success();
  } catch (error) {
    console.warn('Error pasting image:', error);
    if (!guess) tell('attachment.pasteError', 'attachment.pasteFailed');
  }
}

/** Text that was pasted into the field, and is too long for it. */
export async function attachPastedText(tray: AttachmentTray, pasted: string) {
  if (tray.freeSlots() === 0) return tellFileLimit(tray.max);
  const id = newAttachmentId('paste-text');
  const { extension, mimeType, base64 } = textDocument(pasted);
  const name = currentIosUiText(composerTexts, 'Pasted text') + extension;
  try {
    const file = await writeCacheFile({ name, mimeType, folder: id }, { base64 });
    if (!addFitting(tray, [{ ...file, id, type: 'document' }])) return;
    announce(name);
    return true;
  } catch (error) {
    console.warn('[ChatInputArea] Failed to keep pasted text:', error);
    tell('attachment.pasteError', 'attachment.documentFailed');
  }
}

/** Images that were pasted into the field itself. */
export async function attachPastedFiles(tray: AttachmentTray, files: PickedPhoto[]) {
  const taken = files.slice(0, tray.freeSlots());
  const readable = await makeReadable(taken);
  const imported = await Promise.all(
    readable.map((file) =>
      createAttachmentFromPastedFileUri(file).catch((error: Error) => {
        console.warn('[ChatInputArea] Failed to import pasted image:', error.message);
        return [];
      }),
    ),
  );
  const images = imported.flat();
  const isTooMany = taken.length < files.length || images.length > tray.freeSlots();
  if (tray.add(images)) haptics.success();
  if (isTooMany) tellFileLimit(tray.max);
  else if (images.length < readable.length) tell('attachment.pasteError', 'attachment.pasteFailed');
  return !isTooMany && images.length === files.length;
}
