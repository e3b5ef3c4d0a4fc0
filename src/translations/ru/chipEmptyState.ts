/*
 * Builds Russian suggestions for an empty chat from short words, action labels and a ready-made
 * prompt.
 */
import type { getChipEmptyStateCopy } from '@/chat/home/chipEmptyState.copy';
import type { Translation } from '@/i18n/copy';

export default {
  word: { upcoming: 'Предстоящие', inProgress: 'В процессе', join: 'Подключиться' },
  noun: { sources: 'источники' },
  label: { nextMeeting: 'ваша следующая встреча' },
  action: {
    // Trimming matters for an empty title, which leaves "Подготовка:" without a trailing space.
    prepFor: (title) => `Подготовка: ${title}`.trim(),
    resume: (title) => `Продолжить «${title}»`,
    browse: (noun) => `Открыть ${noun}`,
  },
  prompt: {
    // An empty when adds nothing; "10:00" adds " (10:00)" right after the title.
    prepareMeeting: (title, when) =>
      `Помоги подготовиться к предстоящей встрече «${title}»${when && ` (${when})`}. Изучи повестку и список участников, затем предложи ключевые тезисы, полезные вопросы и подскажи, что подготовить.`,
  },
} satisfies Translation<typeof getChipEmptyStateCopy>;
