import type { TextInput } from 'react-native';
import type { PickedDocument, PickedPhoto } from '../files/pickers.types';

/**
 * Whether new text in a field was pasted from a clipboard that also has an image. `wasInserted` receives the
 * clipboard's text, and returns whether it is the new text. Always false in browsers, which can't look without asking
 * the user.
 */
export type HasPastedImage = (wasInserted: (text: string) => boolean) => Promise<boolean>;

/** Resolves to a data URL, or to null if there is no image. The system may ask the user for permission. */
export type ReadClipboardImage = () => Promise<string | null>;

/**
 * Calls `onImages` with images that are pasted into the field without other files, and keeps them until its promise
 * resolves. Returns a function that stops watching. Does nothing on phones.
 */
export type WatchPastedImages = (
  field: TextInput,
  onImages: (images: PickedPhoto[]) => Promise<void>,
) => () => void;

/**
 * Calls `onFiles` with files that are dropped on the field's screen, unless something covers it, or pasted into the
 * field, unless all are images. Returns a function that stops watching. Does nothing on phones.
 */
export type WatchDroppedFiles = (
  field: TextInput,
  onFiles: (files: PickedDocument[]) => Promise<void>,
) => () => void;
