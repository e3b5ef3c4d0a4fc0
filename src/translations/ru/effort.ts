/*
 * Provides the Russian texts for choosing how much effort goes into an answer: level names, a hint
 * for each level, notices and a route counter. The same level codes (savings, balanced, quality,
 * custom) key both labels and hints, which ties a name to its explanation.
 */
import type { Translation } from '@/i18n/copy';
import type { getEffortCopy } from '@/models/effort/effort.copy';

/**
 * Notice titles quote the level names, «Качество» and «Баланс», as written in labels, so renaming
 * a level means editing both places. routes.count puts the number after a colon, which avoids
 * choosing a plural form: 1 gives «Моделей: 1» and 5 gives «Моделей: 5».
 */
export default {
  title: 'Усилие',
  subtitle: 'Сколько усилий вкладывать в каждый ответ?',
  labels: { savings: 'Экономия', balanced: 'Баланс', quality: 'Качество', custom: 'Свой вариант' },
  hints: {
    savings: 'Лёгкие и быстрые модели с минимальным расходом',
    balanced: 'Надёжные модели для повседневной работы',
    quality: 'Самые мощные модели для самых сложных задач',
    custom: 'Модели, которые вы выбираете сами',
  },
  notice: {
    quality: {
      title: 'Включён уровень «Качество»',
      body: 'Отвечают самые мощные модели. Они работают дольше и быстрее расходуют ваш лимит.',
    },
    balanced: {
      title: 'Включён уровень «Баланс»',
      body: 'Отвечают повседневные модели, а более мощная подключается, когда этого требует задача.',
    },
    gotIt: 'Понятно',
    dismiss: 'Закрыть уведомление',
  },
  routes: { count: (count) => `Моделей: ${count}` },
} satisfies Translation<typeof getEffortCopy>;
