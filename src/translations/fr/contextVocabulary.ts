/*
 * Maps the fixed identifiers for context categories, source types, sync targets and schedules to
 * French display names, grouped by kind so that the same identifier can have a different wording
 * in each group.
 */
import type { getContextVocabulary } from '@/contexts/contextVocabulary.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Keys are identifiers and stay untranslated. Display names are not unique: folder and mailfolder
 * both read "Dossier", so a kind can't be recovered from its text. The key page gives "Page web"
 * as a source type but "Page" as a target. Each schedule needs both a short and a full form.
 */
export default {
  categories: {
    development: 'Développement',
    marketing: 'Marketing',
    design: 'Design',
    legal: 'Juridique',
    finance: 'Finance',
    education: 'Éducation',
    science: 'Sciences',
    health: 'Santé',
    business: 'Affaires',
    writing: 'Rédaction',
    data: 'Données et analyse',
    other: 'Autre',
    general: 'Général',
  },
  sourceTypes: { page: 'Page web', sitemap: 'Plan du site', webhook: 'Source push' },
  targetKinds: {
    folder: 'Dossier',
    file: 'Fichier',
    repo: 'Dépôt',
    database: 'Base de données',
    page: 'Page',
    team: 'Équipe',
    channel: 'Canal',
    label: 'Libellé',
    mailfolder: 'Dossier',
  },
  schedules: {
    '1h': { short: 'Horaire', full: 'Toutes les heures' },
    '6h': { short: 'Toutes les 6 h', full: 'Toutes les 6 heures' },
    '24h': { short: 'Quotidien', full: 'Toutes les 24 heures' },
    '7d': { short: 'Hebdomadaire', full: 'Tous les 7 jours' },
  },
} satisfies Translation<typeof getContextVocabulary>;
