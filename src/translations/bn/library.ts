/*
 * Bengali library title, taken from the shared name table, and a sharing notice.
 */
import { MEDIA_LIBRARY_NAMES } from '@/i18n/featureNames';
import type { LibraryCopy } from '@/library/library.copy';

const texts: LibraryCopy = {
  title: MEDIA_LIBRARY_NAMES.bn,
  sharingUnavailable: 'এই ডিভাইসে শেয়ার করা যায় না।',
};

export default texts;
