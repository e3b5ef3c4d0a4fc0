/*
 * German text for the card that asks the user to allow or skip an action.
 */
import type { getHarnessCardsCopy } from '@/chat/activity/harnessCards.copy';
import type { Translation } from '@/i18n/copy';

export default {
  approveTitle: 'Braucht deine Freigabe',
  // The action follows a colon and needs no inflection: "Datei löschen" gives "Diese Aktion
  // erlauben: Datei löschen?".
  approveScopedTitle: (action) => `Diese Aktion erlauben: ${action}?`,
  approve: 'Senden',
  approveScopedAction: 'Für diese Aufgabe erlauben',
  deny: 'Überspringen',
} satisfies Translation<typeof getHarnessCardsCopy>;
