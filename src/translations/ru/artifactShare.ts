/*
 * Supplies Russian text for the artifact sharing dialog, covering visibility, tags, attached
 * context, publishing and errors. Most entries are fixed strings, while the two counters go
 * through one shared plural selector.
 */
import type { Translation } from '@/i18n/copy';
import { pluralIn } from '@/i18n/plural';
import type { getArtifactShareCopy } from '@/sharing/artifactShare.copy';

/**
 * Bound to Russian once at module load and reused by both counters below.
 */
const plural = pluralIn('ru');

export default {
  title: 'Поделиться материалом',
  close: 'Закрыть',
  visibility: 'Видимость',
  unlisted: 'По ссылке',
  anyoneWithLink: 'Все, у кого есть ссылка',
  public: 'Публичный',
  discoverableByEveryone: 'Найти может любой',
  private: 'Личный',
  onlyYou: 'Только вы',
  category: 'Категория',
  tags: 'Теги',
  addTag: 'Добавить тег',
  removeTag: (tag) => `Убрать ${tag}`,
  attachKnowledge: 'Прикрепить мои базы знаний и встречи',
  // Russian whole numbers use three forms: 1 and 21 take one, 2 to 4 and 22 take few, 0, 5 and 11
  // to 14 take many. The other form serves fractions such as 1.5.
  contextCount: (count) =>
    plural(count, {
      one: `${count} контекст`,
      few: `${count} контекста`,
      many: `${count} контекстов`,
      other: `${count} контекста`,
    }),
  meetingCount: (count) =>
    plural(count, {
      one: `${count} встреча`,
      few: `${count} встречи`,
      many: `${count} встреч`,
      other: `${count} встречи`,
    }),
  publishAndGetLink: 'Опубликовать и получить ссылку',
  shareLink: 'Ссылка для доступа',
  siteAddress: 'Адрес сайта',
  copyLink: 'Копировать ссылку',
  copiedExclamation: 'Скопировано!',
  share: 'Поделиться',
  notAuthenticated: 'Вы не вошли в аккаунт.',
  publishFailed: 'Не удалось опубликовать материал. Повторите попытку.',
  networkError: 'Ошибка сети',
  updateVisibilityFailed: 'Не удалось изменить видимость.',
  updateCategoryFailed: 'Не удалось изменить категорию.',
  updateFailed: 'Не удалось обновить материал',
} satisfies Translation<typeof getArtifactShareCopy>;
