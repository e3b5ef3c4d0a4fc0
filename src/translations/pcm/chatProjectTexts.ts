/*
 * Nigerian Pidgin text for the projects attached to a chat, keyed by the English text.
 */
import type { Translation } from '@/i18n/copy';
import type { chatProjectTexts } from '@/projects/chatProjectTexts.copy';

/**
 * Entries such as 'Visit site' and 'Attach a project' also appear in libraryProjectTexts.ts with
 * the same translation; keep them alike.
 */
export default {
  'Projects in this chat': 'Projects wey dey this chat',
  Primary: 'Main',
  'Untitled project': 'Project wey no get name',
  'Primary project · tap to open': 'Main project · tap to open am',
  'Tap to open': 'Tap to open am',
  'Visit site': 'Go the site',
  'Attach a project': 'Attach project',
  'Manage projects': 'Manage projects',
  'Primary, detach, files': 'Main, detach, files',
} satisfies Translation<typeof chatProjectTexts>;
