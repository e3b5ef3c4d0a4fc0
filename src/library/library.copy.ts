/*
 * Defines the library's general texts; the type takes its keys from the English object, with plain
 * strings as values.
 */
import { defineCopy } from '@/i18n/copy';
import { MEDIA_LIBRARY_NAMES } from '@/i18n/featureNames';

const english = {
  title: MEDIA_LIBRARY_NAMES.en,
  sharingUnavailable: "Sharing isn't available on this device.",
};

export type LibraryCopy = Record<keyof typeof english, string>;
export const getLibraryCopy = defineCopy<LibraryCopy>('library', english);
