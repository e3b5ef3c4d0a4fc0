/*
 * German vocabulary for contexts: subject categories, kinds of source, kinds of target and update
 * intervals. Each group maps ids to labels, and the intervals carry two forms, a short one and a
 * full one.
 */
import type { getContextVocabulary } from '@/contexts/contextVocabulary.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Schedule keys are quoted because they start with a digit. For '24h' the short form is "Täglich"
 * and the full form "Alle 24 Stunden". folder and mailfolder share the label "Ordner", so a label
 * cannot be traced back to one id.
 */
export default {
  categories: {
    development: 'Entwicklung',
    marketing: 'Marketing',
    design: 'Design',
    legal: 'Recht',
    finance: 'Finanzen',
    education: 'Bildung',
    science: 'Wissenschaft',
    health: 'Gesundheit',
    business: 'Wirtschaft',
    writing: 'Schreiben',
    data: 'Daten und Analyse',
    other: 'Sonstiges',
    general: 'Allgemein',
  },
  sourceTypes: { page: 'Webseite', sitemap: 'Sitemap', webhook: 'Push-Quelle' },
  targetKinds: {
    folder: 'Ordner',
    file: 'Datei',
    repo: 'Repository',
    database: 'Datenbank',
    page: 'Seite',
    team: 'Team',
    channel: 'Kanal',
    label: 'Label',
    mailfolder: 'Ordner',
  },
  schedules: {
    '1h': { short: 'Stündlich', full: 'Jede Stunde' },
    '6h': { short: 'Alle 6 Std.', full: 'Alle 6 Stunden' },
    '24h': { short: 'Täglich', full: 'Alle 24 Stunden' },
    '7d': { short: 'Wöchentlich', full: 'Alle 7 Tage' },
  },
} satisfies Translation<typeof getContextVocabulary>;
