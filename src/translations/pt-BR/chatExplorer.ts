/*
 * Brazilian Portuguese texts for the chat list and its folders.
 */
import type { getChatExplorerCopy } from '@/chat/history/chatExplorer.copy';
import type { Translation } from '@/i18n/copy';

/**
 * foldersHint and foldersFootnote state the same rule, that a chat started in a folder inherits
 * its default contexts, so change them together.
 */
export default {
  allChats: 'Todos os chats',
  untitled: 'Chat sem título',
  addChats: 'Adicionar chats',
  allAdded: 'Todos os chats recentes já estão nesta pasta.',
  foldersHint:
    'As pastas reúnem chats relacionados, e cada chat iniciado em uma delas herda seus contextos padrão.',
  foldersFootnote: 'Os chats iniciados em uma pasta herdam seus contextos padrão.',
} satisfies Translation<typeof getChatExplorerCopy>;
