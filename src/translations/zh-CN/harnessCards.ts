/*
 * Words the card that asks for permission before an action, in Simplified Chinese.
 */
import type { getHarnessCardsCopy } from '@/chat/activity/harnessCards.copy';
import type { Translation } from '@/i18n/copy';

export default {
  approveTitle: '需要你的许可',
  // The action goes inside Chinese quotation marks, so pass it without its own.
  approveScopedTitle: (action) => `允许它执行“${action}”吗？`,
  approve: '发送',
  approveScopedAction: '在此任务中允许',
  deny: '跳过',
} satisfies Translation<typeof getHarnessCardsCopy>;
