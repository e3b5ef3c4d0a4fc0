import { defineUiTexts } from '@/i18n/uiText';

export const shellTexts = defineUiTexts('shellTexts', [
  'This screen isn’t built yet.',
  'All your AI work in one place',
]);
