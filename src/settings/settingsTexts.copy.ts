/*
 * Registers English texts for the settings as a plain list without separate keys, where `{{p0}}`
 * and `{{p1}}` mark the places for values.
 */
import { defineUiTexts } from '@/i18n/uiText';

export const settingsTexts = defineUiTexts('settingsTexts', [
  'SUPPORT',
  'Profile photo',
  '{{p0}}, up to {{p1}}.',
  'JPG, PNG, GIF or WebP',
  'JPG, PNG, GIF, WebP or HEIC',
  'Change',
  'Remove',
  'EMAIL',
  'Verified',
  "Email is managed by your {{p0}} sign-in and can't be changed here.",
  "Email is tied to your account and can't be changed here.",
  'Image too large',
  'Profile photos are limited to {{p0}}. Please choose a smaller image.',
]);
