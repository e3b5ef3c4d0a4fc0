/*
 * French wording for the model selector, grouped by the part of the panel that shows it. Fixed
 * labels are plain strings, while texts that carry a name or a number are small functions that
 * return the finished sentence. Where a noun must agree with its number, the function passes the
 * count to the plural helper; elsewhere the sentence is built so that no agreement is needed. The
 * object is checked against the type of the English copy getter, which is imported as a type and
 * so adds nothing at run time.
 */
import type { Translation } from '@/i18n/copy';
import { pluralIn } from '@/i18n/plural';
import type { getModelSelectorCopy } from '@/models/selector/modelSelector.copy';

/**
 * Bound to French once, when the module loads. French uses the singular for 0 as well as for 1, so
 * the choice of form is left to this helper and not to a count === 1 test in the text.
 */
const plural = pluralIn('fr');

/**
 * The satisfies clause at the end gives the arrow functions their parameter types, which is why
 * count, name and size carry no annotation, and the export still keeps its own inferred type. Keys
 * such as image_gen or web_search are identifiers and stay untranslated; only the values are
 * French.
 */
export default {
  selector: {
    title: 'Tableau des modèles',
    close: 'Fermer le tableau des modèles',
    search: 'Rechercher des modèles…',
    // The article and noun are fixed in the plural, as in "Rechercher parmi les 40 modèles", so
    // the sentence suits counts from 2 upwards.
    searchAll: (count) => `Rechercher parmi les ${count} modèles`,
    noFilterResults: 'Aucun modèle ne correspond aux filtres sélectionnés',
    noMatches: 'Aucun modèle ne correspond à vos filtres',
    noModels: 'Aucun modèle disponible',
    info: 'infos',
  },
  sections: {
    best: 'IDÉAL POUR CETTE DISCUSSION',
    favorites: 'Favoris',
    recent: 'Utilisés récemment',
    other: 'Autres',
  },
  categories: {
    chat: 'Discussion',
    image: 'Image',
    video: 'Vidéo',
    audio: 'Audio',
    music: 'Musique',
  },
  menus: {
    category: (name) => `Catégorie de modèles : ${name}`,
    // The number is written outside the plural call, which supplies just the noun: 3 gives "3
    // modèles" and 1 gives "1 modèle".
    modelCount: (count) => `${count} ${plural(count, { one: 'modèle', other: 'modèles' })}`,
    filters: 'Filtres de capacités',
    // Placing the count after a colon lets one wording serve for any number, so no plural form is
    // needed.
    activeFilters: (count) => `Filtres de capacités, actifs : ${count}`,
    noProviders: 'Aucun fournisseur dans cette catégorie',
  },
  attachments: {
    unnamed: 'Pièce jointe',
    // Plural wording for two or more attachments; a single one without a name has its own text in
    // unnamed.
    several: (count) => `${count} pièces jointes`,
    // "la" stands for one attachment, whereas count is the number of those that cannot read it.
    // Pick between this text and the next by the number of attachments, not by count.
    cannotReadIt: (count) => `Ne peuvent pas la lire : ${count}`,
    // Same sentence with "les" for several attachments; here too count follows the colon and does
    // not affect the grammar.
    cannotReadThem: (count) => `Ne peuvent pas les lire : ${count}`,
    cannotReadNote: 'Ne lit pas les pièces jointes, texte uniquement',
  },
  badges: { default: 'Par défaut', active: 'Actif' },
  actions: {
    addFavorite: (name) => `Ajouter ${name} aux favoris`,
    removeFavorite: (name) => `Retirer ${name} des favoris`,
    chooseModel: (name) => `Choisir ${name}`,
  },
  detail: {
    back: 'Retour',
    more: 'plus',
    less: 'moins',
    bestFor: 'Idéal pour',
    capabilities: 'Capacités',
    technicalDetails: 'Détails techniques',
    contextWindow: 'Fenêtre de contexte',
    maxOutput: 'Sortie maximale',
    inputTypes: 'Types d’entrée',
    outputTypes: 'Types de sortie',
    // size is inserted as received, so any digit grouping or shortening has to be done by the
    // caller.
    tokenCount: (size) => `${size} tokens`,
    selectModel: (name) => `Sélectionner ${name}`,
    defaultModel: 'Modèle par défaut',
  },
  modalities: {
    text: 'Texte',
    image: 'Image',
    audio: 'Audio',
    video: 'Vidéo',
    file: 'Fichier',
  },
  useCases: {
    complexAnalysis: {
      label: 'Analyses complexes',
      description: 'Problèmes en plusieurs étapes, recherche et raisonnement approfondi',
    },
    imageUnderstanding: {
      label: 'Compréhension d’images',
      description: 'Analysez photos, diagrammes, captures d’écran et documents visuels',
    },
    creativeImagery: {
      label: 'Création visuelle',
      description: 'Générez des œuvres, des illustrations et des concepts visuels',
    },
    research: {
      label: 'Recherche en temps réel',
      description: 'Accédez à l’information en temps réel et à l’actualité',
    },
    longDocuments: {
      label: 'Documents longs',
      description: 'Traitez de longs documents, des revues de code et des articles de recherche',
    },
    coding: {
      label: 'Programmation',
      description: 'Génération de code, débogage et résolution de problèmes techniques',
    },
    generalChat: {
      label: 'Discussion générale',
      description: 'Conversations du quotidien et questions rapides',
    },
    writing: { label: 'Rédaction', description: 'Écriture créative, révision et création de contenu' },
    toolUse: {
      label: 'Intégration d’outils',
      description: 'Exécutez des fonctions, utilisez des API et des opérations structurées',
    },
  },
  capabilityDetails: {
    vision: {
      label: 'Vision',
      supported: 'Comprend et analyse images, captures d’écran, diagrammes et documents',
    },
    reasoning: {
      label: 'Réflexion étendue',
      supported: 'Raisonne étape par étape pour résoudre des problèmes complexes',
    },
    image_gen: {
      label: 'Génération d’images',
      supported: 'Crée des images, des œuvres et des visuels à partir de descriptions',
    },
    video_gen: { label: 'Vidéo', supported: 'Génération de vidéos' },
    audio_output: { label: 'Audio', supported: 'Sortie audio : peut générer de la parole' },
    web_search: { label: 'Recherche web', supported: 'Accède à des informations en temps réel sur Internet' },
    function_calling: {
      label: 'Outils et fonctions',
      supported: 'Peut utiliser des outils externes, des API et des opérations structurées',
    },
  },
} satisfies Translation<typeof getModelSelectorCopy>;
