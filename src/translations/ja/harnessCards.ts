/*
 * Words the Japanese approval card, which asks for permission either generally or for one named
 * action.
 */
import type { getHarnessCardsCopy } from '@/chat/activity/harnessCards.copy';
import type { Translation } from '@/i18n/copy';

export default {
  approveTitle: '許可が必要です',
  // Puts the action in 「」 so it stands apart from the question around it.
  approveScopedTitle: (action) => `「${action}」を許可しますか？`,
  approve: '送信する',
  approveScopedAction: 'このタスクで許可',
  deny: 'スキップ',
} satisfies Translation<typeof getHarnessCardsCopy>;
