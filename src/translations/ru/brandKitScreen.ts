/*
 * Supplies Russian text for the brand kit screen, from the empty state through creation and
 * editing to deletion. Counts and names arrive through double-brace tokens rather than function
 * arguments.
 */
import type { getBrandKitScreenCopy } from '@/brand-kit/brandKitScreen.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Colour and tone counts follow a colon, as in "Задано цветов: 3", so one string fits every number
 * without plural forms. The total of 5 slots is written into the text and does not follow a value.
 */
export default {
  title: 'Брендбук',
  loadFailed: 'Не удалось загрузить брендбук',
  emptyTitle: 'Брендбука пока нет',
  emptyBody: 'Добавьте логотипы, цвета, шрифты и голос, которым будет следовать ИИ.',
  create: 'Создать брендбук',
  defaultName: 'Бренд {{name}}',
  createFailed: 'Не удалось создать брендбук',
  updateFailed: 'Не удалось обновить брендбук',
  deleteQuestion: 'Удалить этот брендбук?',
  deleteBody: 'Его логотипы и настройки будут удалены навсегда.',
  delete: 'Удалить',
  deleteFailed: 'Не удалось удалить брендбук',
  primaryLogo: 'Основной логотип',
  overviewApplyHelp: 'Использует ваши логотипы и цвета.',
  identitySummary: 'Название и описание',
  slotsFilled: 'Добавлено {{count}} из 5',
  noColors: 'Цветов пока нет',
  colorsConfigured: 'Задано цветов: {{count}}',
  typographySummary: 'Шрифты заголовков и текста',
  noTone: 'Тон пока не задан',
  toneTraits: 'Характеристик тона: {{count}}',
  deleteBrandKit: 'Удалить брендбук',
} satisfies Translation<typeof getBrandKitScreenCopy>;
