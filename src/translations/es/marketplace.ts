/*
 * Provides the Spanish texts for browsing a marketplace: content types, scopes, sort orders,
 * search and empty states. Fixed labels are strings, while texts that depend on the content type
 * are functions taking its label.
 */
import type { Translation } from '@/i18n/copy';
import type { getMarketplaceCopy } from '@/marketplace/marketplace.copy';

export default {
  title: 'Mercado',
  types: { recipes: 'Recetas', contexts: 'Contextos', artifacts: 'Recursos' },
  scopes: { mine: 'Míos', favorites: 'Favoritos', enterprise: 'Empresa' },
  all: 'Todo',
  // Lowercases the label because it falls mid-sentence: "Recetas" gives "Buscar recetas…".
  search: (label) => `Buscar ${label.toLowerCase()}…`,
  clearSearch: 'Borrar la búsqueda',
  sort: { popular: 'Populares', newest: 'Más recientes', trending: 'Tendencias', rating: 'Mejor valorados' },
  enterpriseEmpty: 'Aún no se ha compartido nada con tu empresa.',
  loading: 'Cargando…',
  // Only the label is lowercased; the query is quoted as typed. "Recetas" and "Pan" give "No hay
  // recetas que coincidan con “Pan”". The plural verb expects a plural label.
  emptySearch: (label, query) => `No hay ${label.toLowerCase()} que coincidan con “${query}”`,
  emptyType: (label) => `Aún no hay ${label.toLowerCase()}`,
  emptyDescription: 'El contenido público del Mercado aparecerá aquí cuando un administrador lo publique.',
  emptyFavorites: (label) => `Aún no hay ${label.toLowerCase()} en favoritos`,
  // The label opens the sentence here, so it keeps its capital, unlike in the neighbouring
  // functions.
  emptyFavoritesDescription: (label) => `${label}: lo que añadas a favoritos aparecerá aquí.`,
  artifact: {
    retry: 'Reintentar',
    noPublic: 'Aún no hay recursos públicos',
    noPublicDescription:
      'Los recursos son creaciones interactivas en HTML, React, SVG o Mermaid que producen tus chats.',
  },
} satisfies Translation<typeof getMarketplaceCopy>;
