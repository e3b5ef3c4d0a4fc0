/*
 * French text for the chat library, the folder picker and a folder's default contexts. Count
 * labels take the number twice: count selects the singular or plural, and shown is the text
 * actually printed.
 */
import type { getChatLibraryCopy } from '@/chat/history/chatLibrary.copy';
import type { Translation } from '@/i18n/copy';
import { pluralIn } from '@/i18n/plural';

/**
 * Serves the count labels in both library and folderPicker.
 */
const plural = pluralIn('fr');

export default {
  library: {
    loadMore: 'Charger plus',
    loadingMore: 'Chargement…',
    searchChats: 'Rechercher des discussions…',
    searchFolder: 'Rechercher dans ce dossier…',
    clearSearch: 'Effacer la recherche',
    noResults: (search) => `Aucun résultat pour «\u00a0${search}\u00a0»`,
    noChats: 'Aucune discussion',
    startHint: 'Commencez une conversation ci-dessous pour la voir ici.',
    newChat: 'Nouvelle discussion',
    starred: 'Épinglées',
    // Both arguments must describe the same number: count 1200 with shown '1 200' gives '1 200
    // résultats'.
    results: (count, shown) => `${shown} ${plural(count, { one: 'résultat', other: 'résultats' })}`,
    // Nothing here formats count, so shown must arrive ready to display.
    contextCount: (count, shown) => `${shown} ${plural(count, { one: 'contexte', other: 'contextes' })}`,
    dateGroups: {
      today: 'Aujourd’hui',
      yesterday: 'Hier',
      previous7Days: '7 derniers jours',
      older: 'Plus anciennes',
    },
  },
  folderPicker: {
    moveTitle: 'Déplacer vers un dossier',
    noFolder: 'Aucun dossier',
    // The folder name is inserted without quotes or changes.
    currentlyIn: (name) => `Actuellement dans ${name}`,
    folders: 'Dossiers',
    // With count 2 and shown '2' this gives '2 dossiers'.
    folderCount: (count, shown) => `${shown} ${plural(count, { one: 'dossier', other: 'dossiers' })}`,
    // Here too, only count affects the noun.
    chats: (count, shown) => `${shown} ${plural(count, { one: 'discussion', other: 'discussions' })}`,
    noFolders: 'Aucun dossier pour l’instant',
    namePlaceholder: 'Idées de campagne',
    create: 'Créer',
    failedCreate: 'Impossible de créer le dossier',
  },
  folderDefaults: {
    defaultContexts: 'Contextes par défaut',
    addContext: 'Ajouter un contexte',
    failedLoad: 'Impossible de charger les contextes du dossier',
    failedSave: 'Impossible d’enregistrer les contextes du dossier',
    loadingContexts: 'Chargement des contextes…',
    // The limit comes from the caller, so the text follows it: 5 gives 'jusqu’à 5 contextes par
    // défaut par dossier'.
    limitReached: (limit) => `Vous pouvez ajouter jusqu’à ${limit} contextes par défaut par dossier.`,
    folderFallback: 'dossier',
  },
} satisfies Translation<typeof getChatLibraryCopy>;
