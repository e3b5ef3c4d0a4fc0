/*
 * Groups the Nigerian Pidgin text for the chat library, the folder picker and the default contexts
 * of a folder. Its counting functions take a number and a ready display string, so grammar and
 * number formatting stay separate.
 */
import type { getChatLibraryCopy } from '@/chat/history/chatLibrary.copy';
import type { Translation } from '@/i18n/copy';

export default {
  library: {
    loadMore: 'Load more',
    loadingMore: 'E dey load…',
    searchChats: 'Find chats…',
    searchFolder: 'Search inside this folder…',
    clearSearch: 'Clear search',
    // The search text is quoted back exactly as passed in.
    noResults: (search) => `We no see anything for “${search}”`,
    noChats: 'No chat dey yet',
    startHint: 'Start new conversation for down make e show here.',
    newChat: 'New chat',
    starred: 'Wey get star',
    // count only selects the noun, while shown is what gets printed: 1200 with “1,200” gives
    // “1,200 results”.
    results: (count, shown) => `${shown} ${count === 1 ? 'result' : 'results'}`,
    // Zero falls in the plural branch, so 0 with “0” reads “0 contexts”.
    contextCount: (count, shown) => `${shown} ${count === 1 ? 'context' : 'contexts'}`,
    dateGroups: { today: 'Today', yesterday: 'Yesterday', previous7Days: 'Last 7 days', older: 'Old ones' },
  },
  folderPicker: {
    moveTitle: 'Move am go folder',
    noFolder: 'No folder',
    // The folder name is placed mid-sentence without quotes.
    currentlyIn: (name) => `E dey inside ${name} now`,
    folders: 'Folders',
    // Both arguments must describe the same quantity, or noun and number disagree.
    folderCount: (count, shown) => `${shown} ${count === 1 ? 'folder' : 'folders'}`,
    chats: (count, shown) => `${shown} ${count === 1 ? 'chat' : 'chats'}`,
    noFolders: 'No folder dey yet',
    namePlaceholder: 'Campaign ideas',
    create: 'Create',
    failedCreate: 'We no fit create the folder',
  },
  folderDefaults: {
    defaultContexts: 'Default contexts',
    addContext: 'Add context',
    failedLoad: 'We no fit load the folder defaults',
    failedSave: 'We no fit save the folder defaults',
    loadingContexts: 'Contexts dey load…',
    // The limit comes from the caller, so this sentence follows a changed maximum without an edit.
    limitReached: (limit) => `You fit add reach ${limit} default contexts for each folder.`,
    folderFallback: 'folder',
  },
} satisfies Translation<typeof getChatLibraryCopy>;
