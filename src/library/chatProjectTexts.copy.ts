import { defineUiTexts } from '@/i18n/uiText';

/** The chat's button for its projects, which loads with the messages and needs no more than these. */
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
