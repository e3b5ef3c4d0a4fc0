/*
 * Supplies Nepali texts for the app's outer frame: the offline notice, two progress messages
 * ending in an ellipsis, and a prompt that opens an artifact in the browser.
 */
import type { Translation } from '@/i18n/copy';
import type { getMobileShellCopy } from '@/i18n/shell.copy';

export default {
  offline: 'तपाईं अफलाइन हुनुहुन्छ',
  openingMarketplace: 'मार्केटप्लेस खुल्दै छ…',
  finishingConnection: 'जडान पूरा हुँदै छ…',
  artifact: {
    title: 'आर्टिफ्याक्ट',
    openTitle: 'यो आर्टिफ्याक्ट खोल्नुहोस्',
    description: 'यो ब्राउजरमा वेब पेजका रूपमा खुल्नेछ।',
    action: 'आर्टिफ्याक्ट खोल्नुहोस्',
  },
} satisfies Translation<typeof getMobileShellCopy>;
