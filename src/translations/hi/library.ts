/*
 * Provides the Hindi library title, taken from the shared feature names, and a sharing-unavailable
 * message.
 */
import { MEDIA_LIBRARY_NAMES } from '@/i18n/featureNames';
import type { LibraryCopy } from '@/library/library.copy';

const texts: LibraryCopy = {
  title: MEDIA_LIBRARY_NAMES.hi,
  sharingUnavailable: 'इस डिवाइस पर शेयर करना उपलब्ध नहीं है।',
};

export default texts;
