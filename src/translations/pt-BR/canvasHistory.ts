/*
 * Brazilian Portuguese texts for browsing a canvas document's saved versions and restoring one.
 * They cover the normal confirmation, the warning when recent edits could not be backed up, and
 * the notice that another session changed the draft.
 */
import type { getCanvasHistoryCopy } from '@/canvas/copy/canvasHistory.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The keys under reasons are snake_case identifiers for why a version was stored, so they must
 * stay as they are. restore_backup and restore_applied name two different entries: the copy taken
 * before a restore and the restored result.
 */
export default {
  versionHistory: 'Histórico de versões',
  close: 'Fechar o histórico',
  noSnapshots: 'Ainda não há versões salvas. Edite o documento e espere aparecer “Salvo”.',
  restore: 'Restaurar',
  restoreVersionA11y: 'Restaurar esta versão',
  restoreVersionTitle: 'Restaurar esta versão?',
  restoreBackupDescription: 'Seu rascunho atual será salvo como um backup ao qual você poderá voltar.',
  unsavedTitle: 'Suas últimas edições não estão salvas',
  unsavedDescription:
    'Não foi possível fazer backup delas, e elas serão perdidas se você restaurar esta versão.',
  restoreAnyway: 'Restaurar mesmo assim',
  draftOutOfDateTitle: 'Rascunho desatualizado',
  draftOutOfDateDescription:
    'Outra sessão editou este quadro. Sua versão atual foi recarregada; tente restaurar novamente.',
  today: 'Hoje',
  yesterday: 'Ontem',
  reasons: {
    draft_created: 'Quadro criado',
    assistant_update: 'Sugestão da IA',
    manual_edit: 'Edição manual',
    artifact_published: 'Publicado',
    restore_backup: 'Backup antes da restauração',
    restore_applied: 'Restaurado',
  },
} satisfies Translation<typeof getCanvasHistoryCopy>;
