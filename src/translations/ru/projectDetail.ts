/*
 * Supplies Russian labels for the project detail view: its context tabs, sharing control, update
 * date and visibility levels.
 */
import type { Translation } from '@/i18n/copy';
import type { getProjectDetailCopy } from '@/projects/projectDetail.copy';

export default {
  sections: 'Разделы контекста',
  tabs: {
    overview: 'Обзор',
    documents: 'Документы',
    instructions: 'Инструкции',
    live: 'Обновляемые данные',
    updates: 'Обновления',
    brandkit: 'Брендбук',
    discussion: 'Обсуждение',
  },
  manageSharing: 'Управление доступом',
  // The date is inserted as given, so the caller decides its format; '5 мая' yields 'Обновлено 5
  // мая'.
  updated: (date) => `Обновлено ${date}`,
  visibility: {
    private: 'Личный',
    unlisted: 'По ссылке',
    public: 'Публичный',
    team: 'Команда',
    organization: 'Организация',
  },
} satisfies Translation<typeof getProjectDetailCopy>;
