/*
 * French wording for the project detail page: its tabs, the sharing entry, the last update and the
 * visibility levels.
 */
import type { Translation } from '@/i18n/copy';
import type { getProjectDetailCopy } from '@/projects/projectDetail.copy';

export default {
  sections: 'Sections du contexte',
  tabs: {
    overview: 'Présentation',
    documents: 'Documents',
    instructions: 'Instructions',
    live: 'Données dynamiques',
    updates: 'Nouveautés',
    brandkit: 'Kit de marque',
    discussion: 'Échanges',
  },
  manageSharing: 'Gérer le partage',
  // date arrives as ready text. The colon avoids a preposition, so "Mise à jour : hier" and "Mise
  // à jour : 3 mai" both read correctly.
  updated: (date) => `Mise à jour : ${date}`,
  visibility: {
    private: 'Privé',
    unlisted: 'Non répertorié',
    public: 'Public',
    team: 'Équipe',
    organization: 'Organisation',
  },
} satisfies Translation<typeof getProjectDetailCopy>;
