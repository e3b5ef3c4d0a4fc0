/*
 * Spanish wording for canvas version history: the list with its day headings, the restore
 * confirmation, and the warnings for an unsaved or outdated draft.
 */
import type { getCanvasHistoryCopy } from '@/canvas/copy/canvasHistory.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The keys under reasons are codes such as restore_backup and must stay as they are. noSnapshots
 * quotes the word “Guardado”, which is the saved label in canvasToolbar.ts; changing one without
 * the other would tell users to wait for a word that the toolbar text no longer contains.
 */
export default {
  versionHistory: 'Historial de versiones',
  close: 'Cerrar el historial',
  noSnapshots: 'Aún no hay versiones guardadas. Edita el documento y espera a que aparezca “Guardado”.',
  restore: 'Restaurar',
  restoreVersionA11y: 'Restaurar esta versión',
  restoreVersionTitle: '¿Restaurar esta versión?',
  restoreBackupDescription: 'Tu borrador actual se guardará como una copia a la que podrás volver.',
  unsavedTitle: 'Tus últimos cambios no están guardados',
  unsavedDescription: 'No se pudo hacer una copia y se perderán si restauras esta versión.',
  restoreAnyway: 'Restaurar igualmente',
  draftOutOfDateTitle: 'Borrador desactualizado',
  draftOutOfDateDescription:
    'Otra sesión editó este lienzo. Se ha recargado tu versión actual; intenta restaurar de nuevo.',
  today: 'Hoy',
  yesterday: 'Ayer',
  reasons: {
    draft_created: 'Lienzo creado',
    assistant_update: 'Sugerencia de la IA',
    manual_edit: 'Edición manual',
    artifact_published: 'Publicado',
    restore_backup: 'Copia previa a la restauración',
    restore_applied: 'Restaurado',
  },
} satisfies Translation<typeof getCanvasHistoryCopy>;
