/*
 * Hindi labels and hints for browsing chats and folders. The longer hint and the footnote both
 * explain that chats started in a folder receive its default contexts, so keep their wording in
 * step.
 */
import type { getChatExplorerCopy } from '@/chat/history/chatExplorer.copy';
import type { Translation } from '@/i18n/copy';

export default {
  allChats: 'सभी चैट',
  untitled: 'बिना शीर्षक की चैट',
  addChats: 'चैट जोड़ें',
  allAdded: 'हाल की सभी चैट पहले से इस फ़ोल्डर में हैं।',
  foldersHint:
    'फ़ोल्डर मिलती-जुलती चैट को एक साथ रखते हैं — और फ़ोल्डर में शुरू की गई हर चैट को उसके डिफ़ॉल्ट संदर्भ अपने-आप मिल जाते हैं।',
  foldersFootnote: 'फ़ोल्डर में शुरू की गई चैट को उसके डिफ़ॉल्ट संदर्भ अपने-आप मिल जाते हैं।',
} satisfies Translation<typeof getChatExplorerCopy>;
