/*
 * Provides the Nigerian Pidgin text for browsing saved canvas versions and restoring one. Besides
 * titles and buttons it has confirmations for a normal restore, for unsaved edits and for an
 * outdated draft, and a nested group that words the reason a version was stored.
 */
import type { getCanvasHistoryCopy } from '@/canvas/copy/canvasHistory.copy';
import type { Translation } from '@/i18n/copy';

/**
 * noSnapshots quotes the saved label “E don save” from canvasToolbar.ts, so the two must be
 * reworded together.
 */
export default {
  versionHistory: 'Version history',
  close: 'Close history',
  noSnapshots: 'No saved version dey yet. Edit the document and wait make “E don save” show.',
  restore: 'Bring am back',
  restoreVersionA11y: 'Bring back this version',
  restoreVersionTitle: 'Make we bring back this version?',
  restoreBackupDescription: 'We go save your draft as backup wey you fit go back to.',
  unsavedTitle: 'Your last edits never save',
  unsavedDescription: 'We no fit back dem up, and dem go lost if you bring back this version.',
  restoreAnyway: 'Still bring am back',
  draftOutOfDateTitle: 'This draft don old',
  draftOutOfDateDescription:
    'Another session don edit this canvas. We don reload your current version — try bring am back again.',
  today: 'Today',
  yesterday: 'Yesterday',
  reasons: {
    draft_created: 'Canvas don create',
    assistant_update: 'Wetin AI suggest',
    manual_edit: 'Edit by hand',
    artifact_published: 'E don publish',
    restore_backup: 'Backup before restore',
    restore_applied: 'E don come back',
  },
} satisfies Translation<typeof getCanvasHistoryCopy>;
