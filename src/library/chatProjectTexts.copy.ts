import { defineUiTexts } from '@/i18n/uiText';

/**
 * Texts of the chat's projects button and its sheet. They are separate from `libraryProjectTexts`, as the button loads
 * with the messages.
 */
export const chatProjectTexts = defineUiTexts('chatProjectTexts', [
  'Projects in this chat',
  'Primary',
  'Untitled project',
  'Primary project · tap to open',
  'Tap to open',
  'Visit site',
  'Attach a project',
  'Manage projects',
  'Primary, detach, files',
]);
