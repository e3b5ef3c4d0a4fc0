/*
 * Labels the thinking and tool steps of a reply in Simplified Chinese.
 */
import type { getTurnToolsCopy } from '@/chat/activity/turnTools.copy';
import type { Translation } from '@/i18n/copy';

export default {
  thinking: '思考中',
  working: '处理中',
  // One form serves for one or many: 1 gives "1 个步骤".
  count: (count) => `${count} 个步骤`,
  thought: '思考',
  showThinking: '显示思考过程',
  showAllThinking: '显示全部思考过程',
  showLess: '收起',
} satisfies Translation<typeof getTurnToolsCopy>;
