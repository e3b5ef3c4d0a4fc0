/*
 * French copy for browsing, connecting and disconnecting apps. Fixed labels are plain strings,
 * while texts that depend on an app name, a search or a count are functions returning the finished
 * sentence. The count text goes through the shared plural helper, built once when the module
 * loads.
 */
import type { Translation } from '@/i18n/copy';
import { pluralIn } from '@/i18n/plural';
import type { getConnectedAppsCopy } from '@/marketplace/connectedApps.copy';

/**
 * Bound to French because its plural rules differ from English: 0 takes the singular form, as 1
 * does.
 */
const plural = pluralIn('fr');

export default {
  // The name goes in unchanged and without an article, so no gender or elision has to be worked
  // out for it.
  connectApp: (name) => `Connecter ${name}`,
  disconnectApp: (name) => `Déconnecter ${name}`,
  cancelConnection: (name) => `Arrêter la connexion à ${name}`,
  disconnect: 'Déconnecter',
  pending: 'En attente',
  refresh: 'Actualiser',
  marketplace: {
    title: 'Outils connectés',
    close: 'Fermer les outils connectés',
    searchPlaceholder: 'Rechercher des applis',
    integrations: 'Catégories d’applis',
    filters: { connected: 'Connectées', clear: 'Effacer la recherche' },
    categoryLabels: {
      all: 'Toutes les catégories',
      productivity: 'Productivité',
      communication: 'Communication',
      'developer-tools': 'Outils de développement',
      'project-management': 'Gestion de projet',
      storage: 'Stockage',
      crm: 'Relation client',
      social: 'Réseaux sociaux',
      design: 'Design',
      support: 'Service client',
      finance: 'Finance',
    },
    // Takes the number twice: count selects the noun and formatted is what the user sees. With
    // 1200 and "1 200" the result is "1 200 applis"; a formatted string could not reliably drive
    // the plural choice.
    results: (count, formatted) => `${formatted} ${plural(count, { one: 'appli', other: 'applis' })}`,
    failedToLoad: 'Impossible de charger les applis.',
    noToolsFound: 'Aucune appli trouvée',
    noResultsFor: (search) => `Rien ne correspond à «\u00a0${search}\u00a0».`,
    noToolsInCategory: 'Cette catégorie n’a pas encore d’applis.',
  },
} satisfies Translation<typeof getConnectedAppsCopy>;
