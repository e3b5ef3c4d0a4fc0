/*
 * French wording for the cards that ask the user to approve or decline an action.
 */
import type { getHarnessCardsCopy } from '@/chat/activity/harnessCards.copy';
import type { Translation } from '@/i18n/copy';

export default {
  approveTitle: 'Votre accord est requis',
  // The colon lets action be any phrase, with no need to fit French grammar.
  approveScopedTitle: (action) => `Autoriser cette action : ${action} ?`,
  approve: 'Envoyer',
  approveScopedAction: 'Autoriser pour cette tâche',
  deny: 'Ignorer',
} satisfies Translation<typeof getHarnessCardsCopy>;
