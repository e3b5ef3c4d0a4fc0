import type { getTurnToolsCopy } from '@/chat/activity/turnTools.copy';
import type { Translation } from '@/i18n/copy';

export default {
  thinking: '考え中',
  working: '作業中',
  count: (count) => `${count}ステップ`,
  thought: '思考',
  showThinking: '思考を表示',
  showAllThinking: '思考をすべて表示',
  showLess: '折りたたむ',
} satisfies Translation<typeof getTurnToolsCopy>;
