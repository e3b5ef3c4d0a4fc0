/*
 * Translates the project library into Nigerian Pidgin, with the English text as the key and {{p0}}
 * where a number goes. The entries follow a project through listing, searching, previewing,
 * renaming, copying and attaching it to a chat. A large share are failure messages, and these
 * separate an action that did not work from one whose result could not be confirmed. The wording
 * also explains ownership: an attached project shares its files with its other chats, while a copy
 * stands alone.
 */
import type { Translation } from '@/i18n/copy';
import type { libraryProjectTexts } from '@/library/libraryProjectTexts.copy';

/**
 * Keys must match the English text exactly, including the ⋯ sign, the ellipsis character and the
 * dash in 1–120. Singular and plural file counts are separate keys, so choosing between them
 * happens outside this object. Keep “could not be” and “could not be confirmed” messages distinct:
 * in the second case the change may already have happened, which is why the advice is to reload or
 * to retry the same copy. The 1–120 range is plain text and must be updated by hand if the name
 * limit changes.
 */
export default {
  Projects: 'Projects',
  'See all': 'See all',
  'See all projects': 'See all the projects',
  'Saved assets': 'Assets wey you save',
  'Show more': 'Show more',
  'Load more': 'Load more',
  Retry: 'Try again',
  Cancel: 'Cancel',
  'No matching projects': 'No project match',
  'Your projects will appear here': 'Your projects go show here',
  'Untitled project': 'Project wey no get name',
  '{{p0}} file': '{{p0}} file',
  '{{p0}} files': '{{p0}} files',
  'Tap to preview files': 'Tap make you preview files',
  'Open project': 'Open project',
  'Preview files': 'Preview files',
  'Visit site': 'Go the site',
  Attach: 'Attach',
  Attached: 'E don attach',
  'More options': 'More options',
  'Open latest chat': 'Open the last chat',
  'New chat with this project': 'New chat for this project',
  'Edits stay shared with its other chats.': 'The edits go still show for the project other chats.',
  'Start a chat with this project': 'Start chat with this project',
  Files: 'Files',
  'Rename project': 'Change project name',
  'Project name': 'Project name',
  'Save name': 'Save name',
  'Make a copy': 'Make copy',
  'Create an independent copy. Edits to either project stay separate.':
    'Create copy wey stand on its own. Edits for one project no go affect the other.',
  'Reload project': 'Reload project',
  'Copying…': 'E dey copy…',
  'Retry copy': 'Try copy again',
  'Create copy': 'Create copy',
  'Attach a project': 'Attach project',
  'Search projects and files…': 'Find projects and files…',
  'Search projects and files': 'Find projects and files',
  'Pick a project to bring into this chat. Its files stay shared with its other chats.':
    'Pick project wey you wan bring enter this chat. The project other chats go still share the files.',
  'Tap a project to open it. Use ⋯ for files, a new chat, renaming and more.':
    'Tap project to open am. Use ⋯ for files, new chat, to change name and other things.',
  'Projects in this chat': 'Projects wey dey this chat',
  'Attached to this chat': 'Wey attach to this chat',
  'New work uses the primary project unless you choose another. Detaching keeps its files.':
    'New work go use the main project unless you pick another one. If you detach am, the files go still dey.',
  'Reload projects': 'Reload projects',
  'No projects attached yet.': 'You never attach any project.',
  Open: 'Open',
  'Primary project': 'Main project',
  'Make primary': 'Make am main',
  Detach: 'Detach',
  'Project files': 'Project files',
  'New chat': 'New chat',
  'All files': 'All files',
  'Search project files': 'Find project files',
  'Search filenames or folders…': 'Find file names or folders…',
  'Show source': 'Show source',
  'Show preview': 'Show preview',
  'Open file': 'Open file',
  'No matching files.': 'No file match.',
  'No files yet.': 'No file dey yet.',
  'Please sign in again.': 'Abeg sign in again.',
  'Projects could not be loaded. Please retry.': 'We no fit load the projects. Abeg try again.',
  'Attached projects could not be loaded. Please retry.':
    'We no fit load the projects wey you attach. Abeg try again.',
  'Project files could not be loaded. Please retry.': 'We no fit load the project files. Abeg try again.',
  'This file could not be opened. Please retry.': 'We no fit open this file. Abeg try again.',
  'This file is too large to preview. Download it from the web Library.':
    'This file too big to preview. Download am from Media collection for web.',
  'The chat could not be opened. Please retry.': 'We no fit open the chat. Abeg try again.',
  'The new chat could not be opened.': 'We no fit open the new chat.',
  'The site could not be opened. Please retry.': 'We no fit open the site. Abeg try again.',
  'Site status could not be loaded.': 'We no fit load the site status.',
  'This project changed. Cancel and reload the list before trying again.':
    'This project don change. Cancel and reload the list before you try again.',
  'Enter a project name of 1–120 characters.': 'Put project name wey get 1–120 characters.',
  'Reload this project before renaming it.': 'Reload this project before you change the name.',
  'The project could not be renamed. Please retry.': 'We no fit change the project name. Abeg try again.',
  'The saved name could not be confirmed. Reload the list.':
    'We no fit confirm the name wey you save. Reload the list.',
  'The project could not be attached. Wait for the current response to finish, then retry.':
    'We no fit attach the project. Wait make this answer finish, then try again.',
  'The project attachment could not be confirmed. Please retry.':
    'We no fit confirm say the project attach. Abeg try again.',
  'The project could not be updated. Wait for the current response to finish, then retry.':
    'We no fit update the project. Wait make this answer finish, then try again.',
  'The project change could not be confirmed. Please reload.':
    'We no fit confirm the project change. Abeg reload.',
  'Reload this project before making a copy.': 'Reload this project before you make copy.',
  'This project changed. Reload it before making a copy.':
    'This project don change. Reload am before you make copy.',
  'The copy could not be confirmed. Retry the same copy.':
    'We no fit confirm the copy. Try the same copy again.',
} satisfies Translation<typeof libraryProjectTexts>;
