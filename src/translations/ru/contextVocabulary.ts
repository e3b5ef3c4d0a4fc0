/*
 * Gives Russian names to fixed codes for context categories, source types, target kinds and
 * refresh intervals. The codes on the left are identifiers and stay in English; only the words on
 * the right are meant for display.
 */
import type { getContextVocabulary } from '@/contexts/contextVocabulary.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Different codes may share a name: folder and mailfolder both read «Папка». Each schedule carries
 * a compact and a spelled-out form of the same interval, so 6h is «Раз в 6 ч» or «Каждые 6 часов',
 * and the two must be edited together. Interval keys are quoted because they start with a digit.
 */
export default {
  categories: {
    development: 'Разработка',
    marketing: 'Маркетинг',
    design: 'Дизайн',
    legal: 'Право',
    finance: 'Финансы',
    education: 'Образование',
    science: 'Наука',
    health: 'Здоровье',
    business: 'Бизнес',
    writing: 'Тексты',
    data: 'Данные и аналитика',
    other: 'Другое',
    general: 'Общее',
  },
  sourceTypes: { page: 'Веб-страница', sitemap: 'Карта сайта', webhook: 'Push-источник' },
  targetKinds: {
    folder: 'Папка',
    file: 'Файл',
    repo: 'Репозиторий',
    database: 'База данных',
    page: 'Страница',
    team: 'Команда',
    channel: 'Канал',
    label: 'Метка',
    mailfolder: 'Папка',
  },
  schedules: {
    '1h': { short: 'Ежечасно', full: 'Каждый час' },
    '6h': { short: 'Раз в 6 ч', full: 'Каждые 6 часов' },
    '24h': { short: 'Ежедневно', full: 'Каждые 24 часа' },
    '7d': { short: 'Еженедельно', full: 'Каждые 7 дней' },
  },
} satisfies Translation<typeof getContextVocabulary>;
