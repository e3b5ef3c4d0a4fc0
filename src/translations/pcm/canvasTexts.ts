/*
 * Nigerian Pidgin versions of general canvas texts, keyed by the English text.
 */
import type { canvasTexts } from '@/canvas/copy/canvasTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The entries for an untitled project, no attached projects and failed project files also occur in
 * libraryProjectTexts.ts with identical wording, so change both places together.
 */
export default {
  Project: 'Project',
  More: 'More',
  View: 'See',
  'Back to document': 'Go back to document',
  'Project files & assets': 'Project files and assets',
  'Local edits are not saved. Review changes': 'The edits for here never save. Check the changes',
  'No projects attached yet.': 'You never attach any project.',
  'Untitled project': 'Project wey no get name',
  'Project files could not be loaded. Please retry.': 'We no fit load the project files. Abeg try again.',
  'Network error': 'Network problem',
} satisfies Translation<typeof canvasTexts>;
