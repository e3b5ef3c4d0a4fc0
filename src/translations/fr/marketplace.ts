/*
 * French copy for the marketplace: content types, scopes, sorting, searching and empty states.
 * Several functions receive a type label and build a sentence around it, so one function serves
 * recipes, contexts and artifacts alike. The labels in types are plural nouns, which suits those
 * sentences.
 */
import type { Translation } from '@/i18n/copy';
import type { getMarketplaceCopy } from '@/marketplace/marketplace.copy';

export default {
  title: 'Place de marché',
  types: { recipes: 'Recettes', contexts: 'Contextes', artifacts: 'Ressources' },
  scopes: { mine: 'Les miens', favorites: 'Favoris', enterprise: 'Entreprise' },
  all: 'Tout',
  // The label is capitalised for use on its own, so it is lowered mid-sentence: "Recettes" gives
  // "Rechercher des recettes…". It must be a plural noun to follow "des".
  search: (label) => `Rechercher des ${label.toLowerCase()}…`,
  clearSearch: 'Effacer la recherche',
  sort: { popular: 'Populaires', newest: 'Plus récents', trending: 'Tendances', rating: 'Mieux notés' },
  enterpriseEmpty: 'Rien n’a encore été partagé avec votre entreprise.',
  loading: 'Chargement…',
  // Here the label opens the sentence and keeps its capital; the colon avoids choosing between
  // "aucun" and "aucune".
  emptySearch: (label, query) => `${label} : aucun résultat pour «\u00a0${query}\u00a0»`,
  emptyType: (label) => `${label} : rien pour l’instant`,
  emptyDescription:
    'Le contenu public de la Place de marché apparaîtra ici dès qu’un administrateur l’aura publié.',
  // "Aucun" agrees with "favori", not with the label, so the wording holds for every content type.
  emptyFavorites: (label) => `${label} : aucun favori pour l’instant`,
  emptyFavoritesDescription: (label) => `${label} : vos favoris apparaîtront ici.`,
  artifact: {
    retry: 'Réessayer',
    noPublic: 'Aucune ressource publique',
    noPublicDescription:
      'Les ressources sont des créations interactives en HTML, React, SVG ou Mermaid produites par vos discussions.',
  },
} satisfies Translation<typeof getMarketplaceCopy>;
