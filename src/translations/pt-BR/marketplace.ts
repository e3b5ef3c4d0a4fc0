/*
 * Brazilian Portuguese copy for a marketplace, mixing fixed strings with functions that build a
 * sentence around a content label or a search query.
 */
import type { Translation } from '@/i18n/copy';
import type { getMarketplaceCopy } from '@/marketplace/marketplace.copy';

export default {
  title: 'Mercado',
  types: { recipes: 'Receitas', contexts: 'Contextos', artifacts: 'Recursos' },
  scopes: { mine: 'Meus', favorites: 'Favoritos', enterprise: 'Empresa' },
  all: 'Tudo',
  // The label is lowercased because it lands mid-sentence: 'Receitas' gives "Buscar receitas…".
  search: (label) => `Buscar ${label.toLowerCase()}…`,
  clearSearch: 'Limpar a busca',
  sort: { popular: 'Populares', newest: 'Mais recentes', trending: 'Em alta', rating: 'Mais bem avaliados' },
  enterpriseEmpty: 'Nada foi compartilhado com sua empresa ainda.',
  loading: 'Carregando…',
  // Only the label is lowercased; the query keeps the user's own casing inside the quotes.
  emptySearch: (label, query) => `Não há ${label.toLowerCase()} para “${query}”`,
  emptyType: (label) => `Ainda não há ${label.toLowerCase()}`,
  emptyDescription: 'O conteúdo público do Mercado aparecerá aqui quando um administrador o publicar.',
  // Same lowercasing as in emptyType, with the favorites wording added.
  emptyFavorites: (label) => `Ainda não há ${label.toLowerCase()} nos favoritos`,
  // The label keeps its capital here because it opens the sentence: "Recursos: o que você
  // favoritar aparecerá aqui."
  emptyFavoritesDescription: (label) => `${label}: o que você favoritar aparecerá aqui.`,
  artifact: {
    retry: 'Tentar de novo',
    noPublic: 'Ainda não há recursos públicos',
    noPublicDescription:
      'Recursos são criações interativas em HTML, React, SVG ou Mermaid produzidas pelos seus chats.',
  },
} satisfies Translation<typeof getMarketplaceCopy>;
