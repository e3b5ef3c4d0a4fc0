/*
 * Passes images and files that the user pastes or drops to the app's callbacks. Both paste
 * listeners read the event through `pastedFiles` and divide the result: a paste of images alone
 * goes to `onImages`, and one with any other file goes to `onFiles`. Dropped files go to `onFiles`
 * even if all are images. Each file goes through `describe` first, and each watcher returns the
 * function that removes its listeners.
 */
import { getImageAsync } from 'expo-clipboard';
import { describeFile } from '../files/browserFiles';
import type {
  HasPastedImage,
  ReadClipboardImage,
  WatchDroppedFiles,
  WatchPastedImages,
} from './pastedImages.types';

/** Browsers use `watchPastedImages` instead. */
export const hasPastedImage: HasPastedImage = async () => false;

export const readClipboardImage: ReadClipboardImage = async () =>
  (await getImageAsync({ format: 'png' }))?.data ?? null;

const describe = (file: File) => describeFile(file.name, file);

/** Leaves out folders, which look like files. */
const filesIn = (items: Iterable<DataTransferItem>) =>
  Array.from(items, (item) => (item.webkitGetAsEntry()?.isDirectory ? null : item.getAsFile())).filter(
    (file) => file !== null,
  );

function pastedFiles({ clipboardData }: ClipboardEvent) {
  const { items = [], types = [] } = clipboardData ?? {};
  // Office programs copy text together with a picture of it.
  return types.includes('text/plain') && types.includes('text/html') ? [] : filesIn(items);
}

const isImage = ({ type }: File) => type.startsWith('image/');

export const watchPastedImages: WatchPastedImages = (field, onImages) => {
  const element = field as unknown as HTMLElement;
  function onPaste(event: ClipboardEvent) {
    const images = pastedFiles(event);
    // `every` is true for an empty list, so a paste without files needs its own check to stay with
    // the browser.
    if (images.length === 0 || !images.every(isImage)) return;
    event.preventDefault();
    void Promise.all(images.map(describe)).then(async (described) => {
      await onImages(described);
      // The images must stay readable until `onImages` has resolved, so their URLs are released
      // only now.
      for (const { uri } of described) URL.revokeObjectURL(uri);
    });
  }
  element.addEventListener('paste', onPaste);
  return () => element.removeEventListener('paste', onPaste);
};

export const watchDroppedFiles: WatchDroppedFiles = (field, onFiles) => {
  const element = field as unknown as HTMLElement;
  const watching = new AbortController();
  function onPaste(event: ClipboardEvent) {
    const files = pastedFiles(event);
    // Also true without files, so plain text is pasted as usual. An image with a PDF gets past
    // this, and both go to `onFiles`.
    if (files.every(isImage)) return;
    event.preventDefault();
    void Promise.all(files.map(describe)).then(onFiles);
  }
  element.addEventListener('paste', onPaste, { signal: watching.signal });
  function onDrag(event: DragEvent) {
    const { items = [], types = [] } = event.dataTransfer ?? {};
    // Accepts files anywhere on the screen, unless something covers it.
    if (!types.includes('Files') || element.closest('[inert]')) return;
    // Browsers fire `drop` only where the drag events before it were cancelled too.
    event.preventDefault();
    if (event.type !== 'drop') return;
    void Promise.all(filesIn(items).map(describe)).then(onFiles);
  }
  // Listens in the capture phase, because a script in public/index.html refuses files that nothing has accepted by
  // then.
  for (const type of ['dragenter', 'dragover', 'drop'] as const)
    window.addEventListener(type, onDrag, { capture: true, signal: watching.signal });
  return () => watching.abort();
};
