/*
 * Holds the Russian texts of the model picker: search, filters, attachment warnings, model
 * details, use cases and capabilities. Functions fill in names and numbers, and modelCount alone
 * relies on the plural helper, since the others place the number where no word has to agree with
 * it. Nested keys are codes; those under capabilityDetails use snake_case where they have several
 * words and must not be restyled.
 */
import type { Translation } from '@/i18n/copy';
import { pluralIn } from '@/i18n/plural';
import type { getModelSelectorCopy } from '@/models/selector/modelSelector.copy';

/**
 * Created once at import and shared by later calls to modelCount.
 */
const plural = pluralIn('ru');

export default {
  selector: {
    title: 'Выбор модели',
    close: 'Закрыть выбор модели',
    search: 'Поиск моделей…',
    // Parentheses keep the number apart from «моделям», so the phrase stays the same for 1 or 40.
    searchAll: (count) => `Поиск по всем моделям (${count})`,
    noFilterResults: 'Нет моделей, подходящих под выбранные фильтры',
    noMatches: 'Нет моделей, подходящих под ваши фильтры',
    noModels: 'Нет доступных моделей',
    info: 'сведения',
  },
  sections: { best: 'ЛУЧШИЕ ДЛЯ ЭТОГО ЧАТА', favorites: 'Избранное', recent: 'Недавние', other: 'Другое' },
  categories: {
    chat: 'Чат',
    image: 'Изображение',
    video: 'Видео',
    audio: 'Аудио',
    music: 'Музыка',
  },
  menus: {
    category: (name) => `Категория моделей: ${name}`,
    // By the standard Russian plural categories, 1 and 21 are one («21 модель»), 3 is few («3
    // модели»), and 0, 5 and 11 are many («11 моделей»). Fractions fall under other, whose form
    // happens to be spelled like few. Dropping a category would leave its numbers without a
    // wording.
    modelCount: (count) =>
      plural(count, {
        one: `${count} модель`,
        few: `${count} модели`,
        many: `${count} моделей`,
        other: `${count} модели`,
      }),
    filters: 'Фильтры возможностей',
    // With the number at the end, «активно» needs no agreement: 2 gives «Фильтры возможностей,
    // активно: 2».
    activeFilters: (count) => `Фильтры возможностей, активно: ${count}`,
    noProviders: 'В этой категории нет поставщиков',
  },
  attachments: {
    unnamed: 'Вложение',
    several: (count) => `Вложений: ${count}`,
    // The count is of those unable to read the attachment, not of attachments; «его» refers to a
    // single attachment.
    cannotReadIt: (count) => `Не прочтут его: ${count}`,
    // The counterpart for several attachments. The choice between the two depends on how many
    // attachments there are, which is not the number passed in.
    cannotReadThem: (count) => `Не прочтут их: ${count}`,
    cannotReadNote: 'Не читает вложения — только текст',
  },
  badges: { default: 'По умолчанию', active: 'Активно' },
  actions: {
    // The name is inserted without a case ending, which suits model names in Latin script.
    addFavorite: (name) => `Добавить ${name} в избранное`,
    removeFavorite: (name) => `Убрать ${name} из избранного`,
    chooseModel: (name) => `Выбрать ${name}`,
  },
  detail: {
    back: 'Назад',
    more: 'ещё',
    less: 'свернуть',
    bestFor: 'Лучше всего для',
    capabilities: 'Возможности',
    technicalDetails: 'Технические данные',
    contextWindow: 'Контекстное окно',
    maxOutput: 'Макс. объём ответа',
    inputTypes: 'Типы ввода',
    outputTypes: 'Типы вывода',
    // The word stays in the genitive plural whatever size is, which suits large or abbreviated
    // sizes: «128K» gives «128K токенов».
    tokenCount: (size) => `${size} токенов`,
    selectModel: (name) => `Выбрать ${name}`,
    defaultModel: 'Модель по умолчанию',
  },
  modalities: {
    text: 'Текст',
    image: 'Изображение',
    audio: 'Аудио',
    video: 'Видео',
    file: 'Файл',
  },
  useCases: {
    complexAnalysis: {
      label: 'Сложный анализ',
      description: 'Многошаговые задачи, исследования и глубокие рассуждения',
    },
    imageUnderstanding: {
      label: 'Понимание изображений',
      description: 'Анализ фото, схем, снимков экрана и визуальных документов',
    },
    creativeImagery: {
      label: 'Творческая графика',
      description: 'Создание рисунков, иллюстраций и визуальных концепций',
    },
    research: {
      label: 'Актуальные исследования',
      description: 'Доступ к свежей информации и текущим событиям',
    },
    longDocuments: {
      label: 'Длинные документы',
      description: 'Работа с объёмными документами, проверка кода и научные статьи',
    },
    coding: { label: 'Программирование', description: 'Генерация кода, отладка и решение технических задач' },
    generalChat: { label: 'Обычный чат', description: 'Повседневные разговоры и быстрые вопросы' },
    writing: { label: 'Тексты', description: 'Творческое письмо, редактирование и создание контента' },
    toolUse: {
      label: 'Работа с инструментами',
      description: 'Вызов функций, работа с API и структурированные операции',
    },
  },
  capabilityDetails: {
    vision: {
      label: 'Зрение',
      supported: 'Понимает и анализирует изображения, снимки экрана, схемы и документы',
    },
    reasoning: {
      label: 'Расширенное размышление',
      supported: 'Рассуждает по шагам, чтобы решать сложные многоэтапные задачи',
    },
    image_gen: {
      label: 'Генерация изображений',
      supported: 'Создаёт изображения, рисунки и визуальный контент по описанию',
    },
    video_gen: { label: 'Видео', supported: 'Генерация видео' },
    audio_output: { label: 'Аудио', supported: 'Вывод аудио — может создавать речь' },
    web_search: { label: 'Веб-поиск', supported: 'Получает актуальную информацию из интернета' },
    function_calling: {
      label: 'Инструменты и функции',
      supported: 'Использует внешние инструменты, API и структурированные операции',
    },
  },
} satisfies Translation<typeof getModelSelectorCopy>;
