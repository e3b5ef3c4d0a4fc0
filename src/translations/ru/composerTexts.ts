/*
 * Translates the composer's attachment picker into Russian, including slot limits, image sources,
 * library items and recipe search. Tokens such as {{p0}} are filled in later and must keep their
 * names.
 */
import type { composerTexts } from '@/chat/composer/composerTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Slot and meeting counts come after a colon, so "Осталось мест: 1" and "Осталось мест: 5" both
 * read correctly. The meetings entry starts with a comma and space because it continues a longer
 * line; dropping them would run the parts together.
 */
export default {
  'Choose a source': 'Выберите источник',
  'Every slot is full': 'Все места заняты',
  '1 photo': '1 фото',
  'Up to {{p0}}': 'До {{p0}}',
  'No slots left': 'Мест не осталось',
  '{{p0}} MB max': 'До {{p0}} МБ',
  'Take a photo now, crop before it attaches': 'Сделайте фото и обрежьте его перед прикреплением',
  'Pick images already on this device': 'Выберите изображения на этом устройстве',
  'Paste a copied image straight into the message': 'Вставьте скопированное изображение прямо в сообщение',
  '{{p0}} of {{p1}} attached': 'Прикреплено {{p0}} из {{p1}}',
  '{{p0}} slots left': 'Осталось мест: {{p0}}',
  'Remove one to add another': 'Уберите одно, чтобы добавить другое',
  'Library image': 'Изображение из Медиатеки',
  'Library file': 'Файл из Медиатеки',
  'No recipes found': 'Рецепты не найдены',
  'Try a different search or browse all recipes': 'Измените запрос или откройте все рецепты',
  General: 'Общее',
  Projects: 'Проекты',
  'Attach existing files and apps': 'Прикрепить готовые файлы и приложения',
  ', {{p0}} meetings': ', встреч: {{p0}}',
} satisfies Translation<typeof composerTexts>;
