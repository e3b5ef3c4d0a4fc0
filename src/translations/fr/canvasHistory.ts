/*
 * French text for the canvas version history: the list, its day headings, the restore confirmation
 * and the warnings shown when the current draft is unsaved or out of date.
 */
import type { getCanvasHistoryCopy } from '@/canvas/copy/canvasHistory.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The noSnapshots hint quotes « Enregistré », the same word as the saved label in the French
 * canvasToolbar.ts, so the two must change together. Under reasons, keys such as draft_created are
 * codes and stay untranslated; restore_backup labels the copy made before a restore,
 * restore_applied the restore itself.
 */
export default {
  versionHistory: 'Historique des versions',
  close: 'Fermer l’historique',
  noSnapshots: 'Aucune version enregistrée. Modifiez le document et attendez que « Enregistré » s’affiche.',
  restore: 'Restaurer',
  restoreVersionA11y: 'Restaurer cette version',
  restoreVersionTitle: 'Restaurer cette version ?',
  restoreBackupDescription: 'Votre brouillon actuel sera sauvegardé, et vous pourrez y revenir.',
  unsavedTitle: 'Vos dernières modifications ne sont pas enregistrées',
  unsavedDescription:
    'Elles n’ont pas pu être sauvegardées et seront perdues si vous restaurez cette version.',
  restoreAnyway: 'Restaurer quand même',
  draftOutOfDateTitle: 'Brouillon obsolète',
  draftOutOfDateDescription:
    'Une autre session a modifié ce canevas. Votre version actuelle a été rechargée ; relancez la restauration.',
  today: 'Aujourd’hui',
  yesterday: 'Hier',
  reasons: {
    draft_created: 'Canevas créé',
    assistant_update: 'Suggestion de l’IA',
    manual_edit: 'Modification manuelle',
    artifact_published: 'Publié',
    restore_backup: 'Sauvegarde avant restauration',
    restore_applied: 'Restauré',
  },
} satisfies Translation<typeof getCanvasHistoryCopy>;
