import { defineUiTexts } from '@/i18n/uiText';

export const settingsTexts = defineUiTexts('settingsTexts', [
  'Language',
  'Colour theme',
  'Appearance',
  'Automatic',
  'Light',
  'Dark',
  'Text size',
  'Compact',
  'Standard',
  'Large',
  'Signed-in devices',
  'Sign out',
  'Failed to update language',
]);
