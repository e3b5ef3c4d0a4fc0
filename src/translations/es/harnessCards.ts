/*
 * Provides the Spanish wording of an approval card, with one title built around the requested
 * action.
 */
import type { getHarnessCardsCopy } from '@/chat/activity/harnessCards.copy';
import type { Translation } from '@/i18n/copy';

export default {
  approveTitle: 'Necesita tu visto bueno',
  // The action is inserted unchanged after the colon, so "borrar archivo" gives "¿Permitir esta
  // acción: borrar archivo?".
  approveScopedTitle: (action) => `¿Permitir esta acción: ${action}?`,
  approve: 'Enviar',
  approveScopedAction: 'Permitir para esta tarea',
  deny: 'Omitir',
} satisfies Translation<typeof getHarnessCardsCopy>;
