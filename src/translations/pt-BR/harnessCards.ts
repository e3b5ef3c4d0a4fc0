/*
 * Brazilian Portuguese texts for cards that ask the user to approve or skip an action.
 */
import type { getHarnessCardsCopy } from '@/chat/activity/harnessCards.copy';
import type { Translation } from '@/i18n/copy';

export default {
  approveTitle: 'Precisa da sua aprovação',
  // The colon lets any action wording follow unchanged: "enviar e-mail" gives "Permitir esta ação:
  // enviar e-mail?".
  approveScopedTitle: (action) => `Permitir esta ação: ${action}?`,
  approve: 'Enviar',
  approveScopedAction: 'Permitir nesta tarefa',
  deny: 'Pular',
} satisfies Translation<typeof getHarnessCardsCopy>;
