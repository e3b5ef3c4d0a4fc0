/*
 * Supplies Russian text for the canvas and recipe surfaces, including the names and descriptions
 * of recipe templates. Line counts go through a plural selector that is bound to Russian once,
 * when the module loads; the other entries are fixed strings.
 */
import { pluralIn } from '@/i18n/plural';
import type { SecondarySurfacesCopy } from '@/i18n/secondarySurfaces.copy';

const plural = pluralIn('ru');

/**
 * Template keys such as 'blog-writer' are identifiers and stay as they are; the name and
 * description under them are what gets translated.
 */
export default {
  canvas: {
    add: 'Добавить',
    addLink: 'Добавить ссылку',
    removeLink: 'Убрать ссылку',
    cancel: 'Отмена',
    closeTab: 'Закрыть вкладку',
    diagramError: 'Не удалось построить эту схему',
    renderingDiagram: 'Построение схемы…',
    writeCode: 'Напишите код…',
    writeMarkdown: 'Пишите в Markdown…',
    // The selector picks a form by Russian plural rules: 1 and 21 give 'строка', 3 gives 'строки',
    // 5 and 11 give 'строк'. Fractions fall under other, whose genitive singular is spelled like
    // the few form, as in '1.5 строки'.
    lineCount: (count) =>
      plural(count, {
        one: `${count} строка`,
        few: `${count} строки`,
        many: `${count} строк`,
        other: `${count} строки`,
      }),
  },
  recipe: {
    chooseIcon: 'Выбрать значок',
    selectedIcon: 'Выбранный значок',
    chooseTemplate: 'Выберите шаблон',
    templateSubtitle: 'Возьмите готовый промпт и настройте под себя',
    optimizePrompt: 'Оптимизировать промпт',
    perfectPrompt: 'Доработать промпт',
    preview: 'Форма',
    selection: 'Формат',
    value: 'Количество',
    templates: {
      'blog-writer': { name: 'Автор блога', description: 'Статьи в вашем стиле с учётом SEO' },
      'code-reviewer': { name: 'Проверка кода', description: 'Поиск ошибок и способов писать чище' },
      'market-analyst': { name: 'Аналитик рынка', description: 'Конкуренты, тренды и возможности' },
      'brand-namer': { name: 'Названия брендов', description: 'Запоминающиеся названия со слоганами' },
      'slack-email-agent': { name: 'Из Slack на почту', description: 'Дайджесты важных сообщений по почте' },
      'meeting-summarizer': { name: 'Итоги встреч', description: 'Решения и задачи из ваших заметок' },
    },
  },
} satisfies SecondarySurfacesCopy;
