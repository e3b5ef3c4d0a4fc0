/*
 * Gives the media library its Nepali title and sharing notice.
 */
import { MEDIA_LIBRARY_NAMES } from '@/i18n/featureNames';
import type { LibraryCopy } from '@/library/library.copy';

/**
 * The annotation gives the exported object the type LibraryCopy itself.
 */
const texts: LibraryCopy = {
  title: MEDIA_LIBRARY_NAMES.ne,
  sharingUnavailable: 'यो डिभाइसमा सेयर गर्न मिल्दैन।',
};

export default texts;
