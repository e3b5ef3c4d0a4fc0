/*
 * Asks the user in Nepali to reload the page for a new version, or to put it off.
 */
import type { Translation } from '@/i18n/copy';
import type { getNewVersionCopy } from '@/i18n/newVersion.copy';

export default {
  title: 'नयाँ संस्करण आएको छ',
  description: 'जारी राख्न पेज फेरि लोड गर्नुहोस्।',
  reload: 'फेरि लोड गर्नुहोस्',
  later: 'अहिले होइन',
} satisfies Translation<typeof getNewVersionCopy>;
