/*
 * German text for connecting apps and browsing them by category. Actions on one app are functions
 * that take its name, while the marketplace group holds the search, filter, category and
 * empty-result texts.
 */
import type { Translation } from '@/i18n/copy';
import type { getConnectedAppsCopy } from '@/marketplace/connectedApps.copy';

/**
 * Category keys containing a hyphen, such as 'developer-tools', need quotes; they are ids and stay
 * in English.
 */
export default {
  // The name comes first because a German infinitive closes the phrase: "Kalender verbinden".
  connectApp: (name) => `${name} verbinden`,
  // Names the app, unlike the plain disconnect label below.
  disconnectApp: (name) => `${name} trennen`,
  // Here two verbs follow the name, one for connecting and one for cancelling it.
  cancelConnection: (name) => `Verbinden mit ${name} abbrechen`,
  disconnect: 'Trennen',
  pending: 'Ausstehend',
  refresh: 'Aktualisieren',
  marketplace: {
    title: 'Verbundene Tools',
    close: 'Verbundene Tools schließen',
    searchPlaceholder: 'Apps suchen',
    integrations: 'App-Kategorien',
    filters: { connected: 'Verbunden', clear: 'Suche leeren' },
    categoryLabels: {
      all: 'Alle Kategorien',
      productivity: 'Produktivität',
      communication: 'Kommunikation',
      'developer-tools': 'Entwicklertools',
      'project-management': 'Projektmanagement',
      storage: 'Speicher',
      crm: 'Kundenbeziehungen',
      social: 'Soziale Medien',
      design: 'Design',
      support: 'Kundendienst',
      finance: 'Finanzen',
    },
    // count picks "App" or "Apps", and formatted is printed, so digit grouping does not affect the
    // choice.
    results: (count, formatted) => `${formatted} ${count === 1 ? 'App' : 'Apps'}`,
    failedToLoad: 'Die Apps konnten nicht geladen werden.',
    noToolsFound: 'Keine Apps gefunden',
    // Repeats the search term, so the user can spot a typing error.
    noResultsFor: (search) => `Nichts passt zu „${search}“.`,
    noToolsInCategory: 'In dieser Kategorie gibt es noch keine Apps.',
  },
} satisfies Translation<typeof getConnectedAppsCopy>;
