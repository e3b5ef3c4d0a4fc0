/*
 * French text for browsing chats and folders. The hint and footnote both say that a chat started
 * in a folder inherits its default contexts, so they must stay consistent.
 */
import type { getChatExplorerCopy } from '@/chat/history/chatExplorer.copy';
import type { Translation } from '@/i18n/copy';

export default {
  allChats: 'Toutes les discussions',
  untitled: 'Discussion sans titre',
  addChats: 'Ajouter des discussions',
  allAdded: 'Toutes les discussions récentes sont déjà dans ce dossier.',
  foldersHint:
    'Les dossiers regroupent les discussions liées, et chaque discussion commencée dans un dossier hérite de ses contextes par défaut.',
  foldersFootnote: 'Les discussions commencées dans un dossier héritent de ses contextes par défaut.',
} satisfies Translation<typeof getChatExplorerCopy>;
