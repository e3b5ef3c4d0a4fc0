/*
 * Supplies the English texts for the chat library, the folder picker and the default contexts of
 * folders. Entries that depend on a value are functions. Those made by `counted` choose the noun
 * by the raw number but print the formatted one, so `counted('chat', 'chats')(1200, '1,200')`
 * gives "1,200 chats", and a count of 0 takes the plural.
 */
import { defineCopy } from '@/i18n/copy';

/** `shown` is the count, formatted for the user's language. */
const counted = (one: string, many: string) => (count: number, shown: string) =>
  `${shown} ${count === 1 ? one : many}`;

export const getChatLibraryCopy = defineCopy('chatLibrary', {
  library: {
    loadMore: 'Load more',
    loadingMore: 'Loading…',
    searchChats: 'Search chats…',
    searchFolder: 'Search this folder…',
    clearSearch: 'Clear search',
    noResults: (search: string) => `No results for “${search}”`,
    noChats: 'No chats yet',
    startHint: 'Start a new conversation below to see it here.',
    newChat: 'New chat',
    starred: 'Starred',
    results: counted('result', 'results'),
    contextCount: counted('context', 'contexts'),
    dateGroups: { today: 'Today', yesterday: 'Yesterday', previous7Days: 'Previous 7 days', older: 'Older' },
  },
  folderPicker: {
    moveTitle: 'Move to folder',
    noFolder: 'No folder',
    currentlyIn: (name: string) => `Currently in ${name}`,
    folders: 'Folders',
    folderCount: counted('folder', 'folders'),
    chats: counted('chat', 'chats'),
    noFolders: 'No folders yet',
    namePlaceholder: 'Campaign ideas',
    create: 'Create',
    failedCreate: 'Failed to create folder',
  },
  folderDefaults: {
    defaultContexts: 'Default contexts',
    addContext: 'Add context',
    failedLoad: 'Failed to load folder defaults',
    failedSave: 'Failed to save folder defaults',
    loadingContexts: 'Loading contexts…',
    // The limit arrives as text, so the caller has to format the number first.
    limitReached: (limit: string) => `You can add up to ${limit} default contexts per folder.`,
    folderFallback: 'folder',
  },
});
