/*
 * Labels thinking, work in progress and step counts for a turn in Arabic.
 */
import type { getTurnToolsCopy } from '@/chat/activity/turnTools.copy';
import type { Translation } from '@/i18n/copy';
import { pluralIn } from '@/i18n/plural';

const plural = pluralIn('ar');

export default {
  thinking: 'جارٍ التفكير',
  working: 'جارٍ العمل',
  // خطوة is spelled alike for the many and other categories, so 11 and 100 need no separate
  // wording; 3 takes few and gives «3 خطوات».
  count: (count) =>
    plural(count, { one: `خطوة واحدة`, two: `خطوتان`, few: `${count} خطوات`, other: `${count} خطوة` }),
  thought: 'فكّر',
  showThinking: 'إظهار التفكير',
  showAllThinking: 'إظهار التفكير كاملًا',
  showLess: 'عرض أقل',
} satisfies Translation<typeof getTurnToolsCopy>;
