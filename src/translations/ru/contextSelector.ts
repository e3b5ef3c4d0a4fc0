/*
 * Holds the Russian wording for a picker of contexts and meetings, as plain strings plus three
 * small functions for text that depends on a query or a number. The functions only build and
 * return a string, and documentCount is the one that goes through the shared plural helper. The
 * copy import is type-only, so it serves the satisfies check at the end and leaves nothing at run
 * time.
 */
import type { getContextSelectorCopy } from '@/contexts/contextSelector.copy';
import type { Translation } from '@/i18n/copy';
import { pluralIn } from '@/i18n/plural';

/**
 * Bound to Russian once at module load; documentCount then passes just a number and its word
 * forms.
 */
const plural = pluralIn('ru');

/**
 * satisfies checks the object against the copy's type and gives the arrow functions their
 * parameter types, while the export keeps its own inferred type.
 */
export default {
  addContext: 'Добавить контекст',
  addToChat: 'Добавить в чат',
  clearAll: 'Очистить всё',
  contexts: 'Контексты',
  meetings: 'Встречи',
  searchContexts: 'Поиск контекстов…',
  searchMeetings: 'Поиск встреч…',
  noContexts: 'Контекстов пока нет',
  noIndexedMeetings: 'Проиндексированных встреч пока нет',
  allMeetings: 'Все встречи',
  searchAllMeetings: 'Искать во всех ваших встречах',
  community: 'Сообщество',
  done: 'Готово',
  // The label lands mid-sentence exactly as passed and the verb is plural, so it has to be a
  // plural nominative, best in lower case: «встречи» with the query «план» gives «По запросу
  // «план» встречи не найдены».
  noResults: (label, query) => `По запросу «${query}» ${label} не найдены`,
  selectedCount: (count) => `Выбрано (${count})`,
  // count picks the word form while shown is what gets printed, so a formatted number can be
  // displayed without upsetting the grammar: count 1200 with shown «1 200» takes many and gives «1
  // 200 документов». The two must describe the same quantity.
  documentCount: (count, shown) =>
    plural(count, {
      one: `${shown} документ`,
      few: `${shown} документа`,
      many: `${shown} документов`,
      other: `${shown} документа`,
    }),
} satisfies Translation<typeof getContextSelectorCopy>;
