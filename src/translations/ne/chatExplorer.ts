/*
 * Provides Nepali text for the chat list and for adding chats to folders. Both foldersHint and
 * foldersFootnote say that chats started inside a folder receive its default contexts, so they
 * must agree.
 */
import type { getChatExplorerCopy } from '@/chat/history/chatExplorer.copy';
import type { Translation } from '@/i18n/copy';

export default {
  allChats: 'सबै च्याट',
  untitled: 'शीर्षक नभएको च्याट',
  addChats: 'च्याट थप्नुहोस्',
  allAdded: 'हालका सबै च्याट पहिले नै यो फोल्डरमा छन्।',
  foldersHint:
    'फोल्डरले सम्बन्धित च्याटहरू एकै ठाउँमा राख्छ — र फोल्डरभित्र सुरु गरिएको हरेक च्याटले त्यसका डिफल्ट सन्दर्भ आफैँ पाउँछ।',
  foldersFootnote: 'फोल्डरभित्र सुरु गरिएका च्याटले त्यसका डिफल्ट सन्दर्भ आफैँ पाउँछन्।',
} satisfies Translation<typeof getChatExplorerCopy>;
