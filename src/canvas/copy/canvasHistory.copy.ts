/*
 * Holds the texts of the version history: the list and its day headings, the question before a
 * restore, and the cases where the current draft can't be backed up or is out of date.
 */
import { defineCopy } from '@/i18n/copy';

/**
 * `SnapshotRow` looks up `reasons` by a snapshot's stored reason, so those keys must match its
 * icon table.
 */
export const getCanvasHistoryCopy = defineCopy('canvasHistory', {
  versionHistory: 'Version History',
  close: 'Close history',
  noSnapshots: 'No saved snapshots yet. Edit the document and wait for Saved to appear.',
  restore: 'Restore',
  restoreVersionA11y: 'Restore this version',
  restoreVersionTitle: 'Restore this version?',
  restoreBackupDescription: 'Your current draft will be saved as a backup you can roll back to.',
  unsavedTitle: 'Your latest edits aren’t saved',
  unsavedDescription: 'They couldn’t be backed up, and will be lost if you restore this version.',
  restoreAnyway: 'Restore anyway',
  draftOutOfDateTitle: 'Draft out of date',
  draftOutOfDateDescription:
    'Another session edited this canvas. Your current version has been reloaded — try the restore again.',
  today: 'Today',
  yesterday: 'Yesterday',
  reasons: {
    draft_created: 'Canvas created',
    assistant_update: 'AI suggestion',
    manual_edit: 'Manual edit',
    artifact_published: 'Published',
    restore_backup: 'Pre-restore backup',
    restore_applied: 'Restored',
  },
});
