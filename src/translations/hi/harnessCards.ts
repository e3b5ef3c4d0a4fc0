/*
 * Hindi text for cards that ask a person to approve or skip an agent's action.
 */
import type { getHarnessCardsCopy } from '@/chat/activity/harnessCards.copy';
import type { Translation } from '@/i18n/copy';

export default {
  approveTitle: 'आपकी मंज़ूरी चाहिए',
  // The action follows a colon, so its wording needs no grammatical fit with the sentence.
  approveScopedTitle: (action) => `इसकी अनुमति दें: ${action}?`,
  approve: 'भेज दें',
  approveScopedAction: 'इस काम के लिए अनुमति दें',
  deny: 'इसे छोड़ें',
} satisfies Translation<typeof getHarnessCardsCopy>;
