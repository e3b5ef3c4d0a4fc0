/*
 * Supplies Russian text for connecting apps and browsing them by category. Connection labels
 * insert the app name, and the marketplace group adds filters, category names, result counts and
 * empty states.
 */
import type { Translation } from '@/i18n/copy';
import { pluralIn } from '@/i18n/plural';
import type { getConnectedAppsCopy } from '@/marketplace/connectedApps.copy';

const plural = pluralIn('ru');

/**
 * Hyphenated category keys such as 'developer-tools' are quoted because they are not valid bare
 * property names; they are identifiers and stay in English.
 */
export default {
  connectApp: (name) => `Подключить ${name}`,
  disconnectApp: (name) => `Отключить ${name}`,
  cancelConnection: (name) => `Отменить подключение ${name}`,
  disconnect: 'Отключить',
  pending: 'Ожидается',
  refresh: 'Обновить',
  marketplace: {
    title: 'Подключённые инструменты',
    close: 'Закрыть подключённые инструменты',
    searchPlaceholder: 'Поиск приложений',
    integrations: 'Категории приложений',
    filters: { connected: 'Подключено', clear: 'Очистить поиск' },
    categoryLabels: {
      all: 'Все категории',
      productivity: 'Продуктивность',
      communication: 'Общение',
      'developer-tools': 'Инструменты разработчика',
      'project-management': 'Управление проектами',
      storage: 'Хранилище',
      crm: 'Работа с клиентами',
      social: 'Соцсети',
      design: 'Дизайн',
      support: 'Поддержка клиентов',
      finance: 'Финансы',
    },
    // The number picks the ending and formatted supplies the visible digits: 1002 with "1 002"
    // gives "1 002 приложения", while 1011 takes the many form, "приложений".
    results: (count, formatted) =>
      plural(count, {
        one: `${formatted} приложение`,
        few: `${formatted} приложения`,
        many: `${formatted} приложений`,
        other: `${formatted} приложения`,
      }),
    failedToLoad: 'Не удалось загрузить приложения.',
    noToolsFound: 'Приложения не найдены',
    noResultsFor: (search) => `По запросу «${search}» ничего не найдено.`,
    noToolsInCategory: 'В этой категории пока нет приложений.',
  },
} satisfies Translation<typeof getConnectedAppsCopy>;
