/*
 * Supplies Russian text for the chat library, the folder picker and folder default contexts.
 * Counters in the first two groups share one plural selector and take a number together with its
 * display text.
 */
import type { getChatLibraryCopy } from '@/chat/history/chatLibrary.copy';
import type { Translation } from '@/i18n/copy';
import { pluralIn } from '@/i18n/plural';

/**
 * Created once at load, then used by every counter in both groups.
 */
const plural = pluralIn('ru');

export default {
  library: {
    loadMore: 'Загрузить ещё',
    loadingMore: 'Загрузка…',
    searchChats: 'Поиск чатов…',
    searchFolder: 'Поиск в папке…',
    clearSearch: 'Очистить поиск',
    noResults: (search) => `По запросу «${search}» ничего не найдено`,
    noChats: 'Чатов пока нет',
    startHint: 'Начните разговор ниже, и он появится здесь.',
    newChat: 'Новый чат',
    starred: 'Отмеченные',
    // The raw count selects the word form and shown is what gets printed. With a count of 1201 and
    // shown "1 201", the one form gives "1 201 результат". Both arguments must describe the same
    // number, or the ending will not match the digits.
    results: (count, shown) =>
      plural(count, {
        one: `${shown} результат`,
        few: `${shown} результата`,
        many: `${shown} результатов`,
        other: `${shown} результата`,
      }),
    contextCount: (count, shown) =>
      plural(count, {
        one: `${shown} контекст`,
        few: `${shown} контекста`,
        many: `${shown} контекстов`,
        other: `${shown} контекста`,
      }),
    dateGroups: { today: 'Сегодня', yesterday: 'Вчера', previous7Days: 'Последние 7 дней', older: 'Ранее' },
  },
  folderPicker: {
    moveTitle: 'Переместить в папку',
    noFolder: 'Без папки',
    // Quoting the name after "папке" lets it stay undeclined, since only the generic noun takes
    // the case.
    currentlyIn: (name) => `Сейчас в папке «${name}»`,
    folders: 'Папки',
    // Feminine endings apply: 1 папка, 2 папки, 5 папок.
    folderCount: (count, shown) =>
      plural(count, {
        one: `${shown} папка`,
        few: `${shown} папки`,
        many: `${shown} папок`,
        other: `${shown} папки`,
      }),
    chats: (count, shown) =>
      plural(count, {
        one: `${shown} чат`,
        few: `${shown} чата`,
        many: `${shown} чатов`,
        other: `${shown} чата`,
      }),
    noFolders: 'Папок пока нет',
    namePlaceholder: 'Идеи для кампании',
    create: 'Создать',
    failedCreate: 'Не удалось создать папку',
  },
  folderDefaults: {
    defaultContexts: 'Контексты по умолчанию',
    addContext: 'Добавить контекст',
    failedLoad: 'Не удалось загрузить настройки папки',
    failedSave: 'Не удалось сохранить настройки папки',
    loadingContexts: 'Загрузка контекстов…',
    // The limit comes last after a colon, so the sentence works for any number without a plural
    // form.
    limitReached: (limit) => `Максимум контекстов по умолчанию в папке: ${limit}.`,
    folderFallback: 'папка',
  },
} satisfies Translation<typeof getChatLibraryCopy>;
