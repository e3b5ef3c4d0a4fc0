import { defineUiTexts } from '@/i18n/uiText';

export const serviceTexts = defineUiTexts('serviceTexts', [
  'SSO required',
  'Your organization requires SSO. Please sign in via SSO.',
  'Failed to update language',
]);
