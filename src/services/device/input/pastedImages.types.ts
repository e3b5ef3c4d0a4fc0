import type { TextInput } from 'react-native';
import type { PickedDocument, PickedPhoto } from '../files/pickers.types';

/**
 * Whether there is an image on the clipboard from which a text has just come into a field. `hasCome` says whether this
 * one has. Asks the user nothing. A browser can't look without asking, and says no: it has `WatchPastedImages`.
 */
export type HasPastedImage = (hasCome: (text: string) => boolean) => Promise<boolean>;

/** As a data address; null when there is none. The system may ask the user first. */
export type ReadClipboardImage = () => Promise<string | null>;

/**
 * Tells of images that are pasted into a field, until it is stopped. They can be read until `onImages` is done. The
 * phones' own fields take none.
 */
export type WatchPastedImages = (
  field: TextInput,
  onImages: (images: PickedPhoto[]) => Promise<void>,
) => () => void;

/** Tells of files that are dropped on the field's screen while nothing covers that, until it is stopped. Only browsers do. */
export type WatchDroppedFiles = (
  field: TextInput,
  onFiles: (files: PickedDocument[]) => Promise<void>,
) => () => void;
