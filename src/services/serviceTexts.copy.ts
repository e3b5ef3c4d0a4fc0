/*
 * Lists the English sentences that code such as `createAuth` passes to `currentIosUiText`, so
 * rewording one here means rewording it there.
 */
import { defineUiTexts } from '@/i18n/uiText';

export const serviceTexts = defineUiTexts('serviceTexts', [
  'SSO required',
  'Your organization requires SSO. Please sign in via SSO.',
  'Failed to update language',
  'Signed out on this device',
  'You were signed out',
  'Please sign in again.',
  'Please sign in again. What you were writing waits here.',
  'The service couldn’t be reached, so other devices may still be signed in.',
]);
