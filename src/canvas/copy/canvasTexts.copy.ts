/*
 * Registers the canvas texts that are looked up by their English wording, as in `text('Project')`.
 */
import { defineUiTexts } from '@/i18n/uiText';

export const canvasTexts = defineUiTexts('canvasTexts', [
  'Project',
  'More',
  'View',
  'Back to document',
  'Project files & assets',
  'Local edits are not saved. Review changes',
  'No projects attached yet.',
  'Untitled project',
  'Project files could not be loaded. Please retry.',
  'Network error',
]);
