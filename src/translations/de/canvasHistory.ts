/*
 * German text for the version history of a canvas: the list and its day headings, the restore
 * dialogs, and the reason recorded for a version. The reasons are a nested map from a code such as
 * manual_edit to its label.
 */
import type { getCanvasHistoryCopy } from '@/canvas/copy/canvasHistory.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The two restore descriptions promise opposite things. restoreBackupDescription says the current
 * draft is kept as a backup, whereas unsavedDescription warns that the latest changes will be
 * lost, so their wording must not be blended. noSnapshots quotes the status "Gespeichert", which
 * is the saved label in the canvas toolbar texts; rename both together or the hint points to a
 * word the user cannot find.
 */
export default {
  versionHistory: 'Versionsverlauf',
  close: 'Verlauf schließen',
  noSnapshots:
    'Noch keine gespeicherten Versionen. Bearbeite das Dokument und warte, bis „Gespeichert“ erscheint.',
  restore: 'Wiederherstellen',
  restoreVersionA11y: 'Diese Version wiederherstellen',
  restoreVersionTitle: 'Diese Version wiederherstellen?',
  restoreBackupDescription:
    'Dein aktueller Entwurf wird als Sicherung gespeichert, zu der du zurückkehren kannst.',
  unsavedTitle: 'Deine letzten Änderungen sind nicht gespeichert',
  unsavedDescription:
    'Sie konnten nicht gesichert werden und gehen verloren, wenn du diese Version wiederherstellst.',
  restoreAnyway: 'Trotzdem wiederherstellen',
  draftOutOfDateTitle: 'Entwurf veraltet',
  draftOutOfDateDescription:
    'Eine andere Sitzung hat dieses Canvas bearbeitet. Deine aktuelle Version wurde neu geladen – versuche die Wiederherstellung erneut.',
  today: 'Heute',
  yesterday: 'Gestern',
  reasons: {
    draft_created: 'Canvas erstellt',
    assistant_update: 'KI-Vorschlag',
    manual_edit: 'Manuelle Änderung',
    artifact_published: 'Veröffentlicht',
    restore_backup: 'Sicherung vor Wiederherstellung',
    restore_applied: 'Wiederhergestellt',
  },
} satisfies Translation<typeof getCanvasHistoryCopy>;
