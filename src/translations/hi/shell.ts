/*
 * Gives Hindi text for the offline notice, two progress messages and the prompt that opens an
 * artifact as a web page in the browser.
 */
import type { Translation } from '@/i18n/copy';
import type { getMobileShellCopy } from '@/i18n/shell.copy';

export default {
  offline: 'आप ऑफ़लाइन हैं',
  openingMarketplace: 'मार्केटप्लेस खुल रहा है…',
  finishingConnection: 'कनेक्शन पूरा हो रहा है…',
  artifact: {
    title: 'आर्टिफ़ैक्ट',
    openTitle: 'यह आर्टिफ़ैक्ट खोलें',
    description: 'यह ब्राउज़र में वेब पेज के रूप में खुलेगा।',
    action: 'आर्टिफ़ैक्ट खोलें',
  },
} satisfies Translation<typeof getMobileShellCopy>;
