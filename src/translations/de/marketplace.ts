/*
 * Provides German marketplace texts, mixing fixed strings with small functions that build a phrase
 * around a label or search query. The functions insert their arguments untouched, so the caller
 * passes wording that already fits the German sentence.
 */
import type { Translation } from '@/i18n/copy';
import type { getMarketplaceCopy } from '@/marketplace/marketplace.copy';

export default {
  title: 'Marktplatz',
  types: { recipes: 'Rezepte', contexts: 'Kontexte', artifacts: 'Inhalte' },
  scopes: { mine: 'Meine', favorites: 'Favoriten', enterprise: 'Unternehmen' },
  all: 'Alle',
  // The label opens the phrase, so it needs its capital: "Rezepte" gives "Rezepte durchsuchen…".
  search: (label) => `${label} durchsuchen…`,
  clearSearch: 'Suche leeren',
  sort: { popular: 'Beliebt', newest: 'Neueste', trending: 'Im Trend', rating: 'Am besten bewertet' },
  enterpriseEmpty: 'Mit deinem Unternehmen wurde noch nichts geteilt.',
  loading: 'Lädt…',
  // Expects a plural label because "passen" is a plural verb; the query appears verbatim inside
  // German quotation marks.
  emptySearch: (label, query) => `Keine ${label} passen zu „${query}“`,
  emptyType: (label) => `Noch keine ${label}`,
  emptyDescription:
    'Öffentliche Inhalte des Marktplatzes erscheinen hier, sobald die Administration sie veröffentlicht.',
  emptyFavorites: (label) => `Noch keine ${label} in den Favoriten`,
  // The label is the subject of "erscheinen" and is referred back to by "die", so a singular noun
  // would break the grammar.
  emptyFavoritesDescription: (label) => `${label}, die du zu deinen Favoriten hinzufügst, erscheinen hier.`,
  artifact: {
    retry: 'Wiederholen',
    noPublic: 'Noch keine öffentlichen Inhalte',
    noPublicDescription:
      'Inhalte sind interaktive Werke in HTML, React, SVG oder Mermaid, die in deinen Chats entstehen.',
  },
} satisfies Translation<typeof getMarketplaceCopy>;
