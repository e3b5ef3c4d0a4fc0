/*
 * Russian labels for the thinking and step activity of a chat turn, with step counts inflected by
 * a plural selector created at load.
 */
import type { getTurnToolsCopy } from '@/chat/activity/turnTools.copy';
import type { Translation } from '@/i18n/copy';
import { pluralIn } from '@/i18n/plural';

const plural = pluralIn('ru');

export default {
  thinking: 'Думает',
  working: 'В работе',
  // 2 gives '2 шага', 12 gives '12 шагов' and 22 gives '22 шага'; other serves fractions.
  count: (count) =>
    plural(count, {
      one: `${count} шаг`,
      few: `${count} шага`,
      many: `${count} шагов`,
      other: `${count} шага`,
    }),
  thought: 'размышление',
  showThinking: 'Показать размышления',
  showAllThinking: 'Показать все размышления',
  showLess: 'Свернуть',
} satisfies Translation<typeof getTurnToolsCopy>;
