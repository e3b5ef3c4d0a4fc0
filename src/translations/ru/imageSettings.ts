/*
 * Holds the Russian labels for image generation settings, grouped by aspect ratio, size and
 * quality level. The nested keys are option codes, and the same code can occur in two groups with
 * its own text in each.
 */
import type { Translation } from '@/i18n/copy';
import type { getImageGenerationSettingsCopy } from '@/media/settings/imageSettings.copy';

/**
 * Adjectives agree with the setting they belong to: size and quality levels are neuter («Высокое»)
 * to match «Разрешение» and «Качество», while aspect names such as «Широкий» are masculine. Moving
 * a word between groups can break that agreement.
 */
export default {
  title: 'Настройки изображения',
  close: 'Закрыть настройки изображения',
  aspectRatio: 'Соотношение сторон',
  resolution: 'Разрешение',
  quality: 'Качество',
  auto: 'Авто',
  generateImage: 'Создать изображение',
  enterpriseDisabled: 'Генерация изображений отключена политикой вашей организации.',
  aspect: {
    square: 'Квадрат',
    landscape: 'Альбомный',
    portrait: 'Портретный',
    standard: 'Стандарт',
    photo: 'Фото',
    tallPhoto: 'Вертикальное фото',
    instagram: 'Instagram',
    print: 'Печать',
    ultrawide: 'Сверхширокий',
    wide: 'Широкий',
  },
  size: { standard: 'Стандарт', high: 'Высокое', ultra: 'Ультра' },
  qualityLevel: { low: 'Низкое', medium: 'Среднее', high: 'Высокое' },
} satisfies Translation<typeof getImageGenerationSettingsCopy>;
