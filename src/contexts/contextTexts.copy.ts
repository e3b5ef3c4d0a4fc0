/*
 * Registers a flat list of interface texts, the last of which has the placeholder `{{p0}}` for a
 * value.
 */
import { defineUiTexts } from '@/i18n/uiText';

export const contextTexts = defineUiTexts('contextTexts', [
  'Failed to publish project',
  'Failed to reprocess document',
  'Failed to delete context',
  'Failed to save output to context',
  'Failed to add chat to context',
  'TEMPLATES',
  'Define abbreviations',
  'Units & currency',
  'Tone & audience',
  'Report every price in USD.',
  'Write for a technical audience; keep sentences short.',
  'Add instruction: {{p0}}',
]);
