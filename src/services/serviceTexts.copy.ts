import { defineUiTexts } from '@/i18n/uiText';

export const serviceTexts = defineUiTexts('serviceTexts', [
  'SSO required',
  'Your organization requires SSO. Please sign in via SSO.',
  'Failed to update language',
  'Signed out on this device',
  'The service couldn’t be reached, so other devices may still be signed in.',
]);
