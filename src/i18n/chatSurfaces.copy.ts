/*
 * Defines the English "chatSurfaces" table, with texts for the drawer, folders, tools and
 * categories, and the getter for it. The getter takes a locale and returns a lookup by key,
 * together with a number formatter for that locale. A text that the loaded translation lacks is
 * shown from the English object.
 */
import { defineKeyedCopy } from './keyedCopy';

/**
 * Keys are looked up whole, so the dots and hyphens in `category.ai-automation` are plain
 * characters and create no nesting. The `One` and `Many` forms are separate keys that the caller
 * must choose between: `drawer.skippedMany` with `count: 3` gives "3 contexts were skipped."
 */
const english = {
  'drawer.starredMatches': 'Starred matches',
  'drawer.matches': 'Matches',
  'drawer.deleteChatTitle': 'Delete chat',
  'drawer.deleteChatBody': 'Are you sure you want to delete this chat?',
  'drawer.deleteChatFailed': 'Couldn’t delete the chat.',
  'drawer.invalidTitle': 'Invalid title',
  'drawer.validChatTitle': 'Please enter a title for this chat.',
  'drawer.updateChatTitleFailed': 'Couldn’t update the chat title.',
  'drawer.added': 'Added',
  'drawer.chatQueuedOne': 'The chat was added to {{count}} context and is being indexed.',
  'drawer.chatQueuedMany': 'The chat was added to {{count}} contexts and is being indexed.',
  'drawer.skippedOne': '{{count}} context was skipped.',
  'drawer.skippedMany': '{{count}} contexts were skipped.',
  'drawer.addContextFailed': 'Couldn’t add the chat to the context. Please try again.',
  'drawer.renameFolderTitle': 'Rename folder',
  'drawer.renameFolderBody': 'Enter a new name for this folder.',
  'drawer.renameFolderFailed': 'Couldn’t rename the folder.',
  'drawer.deleteFolderTitle': 'Delete folder',
  'drawer.deleteFolderBody':
    'Are you sure you want to delete “{{name}}”? The chats in this folder will not be deleted.',
  'drawer.deleteFolderFailed': 'Couldn’t delete the folder.',
  'drawer.failedLoadChats': 'Couldn’t load your chats',

  'folder.newTitle': 'New folder',
  'folder.emptyTitle': 'This folder is empty',
  'folder.emptyDescription': 'Start a conversation or move chats here.',
  'folder.openChat': 'Open {{title}}',
  'folder.chatOptions': 'Chat options',
  'folder.backToFolders': 'Back to folders',
  'folder.createFolder': 'Create a folder',
  'folder.goBack': 'Go back',
  'folder.tapAddDefaults': 'Tap + to add default contexts',

  'tools.connect': 'Connect',
  'tools.done': 'Done',

  'category.other': 'Other',
  'category.ai-automation': 'AI & automation',
  'category.business-commerce': 'Business & commerce',
  'category.content-files': 'Content & files',
  'category.education': 'Education',
  'category.health': 'Health',
  'category.it-development': 'IT & development',
  'category.lifestyle': 'Lifestyle',
  'category.marketing': 'Marketing',
  'category.media-entertainment': 'Media & entertainment',
  'category.sales-support': 'Sales & support',
  'category.utilities': 'Utilities',
  'category.web-apps': 'Web apps',
  'category.data-science': 'Data science',
  'category.security': 'Security',
};

/**
 * The keys are exact but the values are plain `string`, so another wording still fits this type.
 */
export type ChatSurfacesTexts = typeof english;
/**
 * The key type is inferred from the English object, so removing a key there turns its remaining
 * uses into type errors.
 */
export const getIosChatSurfacesCopy = defineKeyedCopy('chatSurfaces', english);
