/*
 * French wording for two surfaces, the canvas editor and the recipe editor. Canvas texts cover
 * links, diagrams and writing hints, with a line counter as the one computed text. Recipe texts
 * cover icons and prompt help, plus a name and description for each ready-made template.
 */
import { pluralIn } from '@/i18n/plural';
import type { SecondarySurfacesCopy } from '@/i18n/secondarySurfaces.copy';

/**
 * Shared by the module and fixed to French, so lineCount hands over just the number and the two
 * noun forms.
 */
const plural = pluralIn('fr');

/**
 * Template keys such as 'blog-writer' are quoted because of the hyphen. They are identifiers, so
 * translating or renaming one would break its match with SecondarySurfacesCopy; the French belongs
 * in name and description.
 */
export default {
  canvas: {
    add: 'Ajouter',
    addLink: 'Ajouter un lien',
    removeLink: 'Retirer le lien',
    cancel: 'Annuler',
    closeTab: 'Fermer l’onglet',
    diagramError: 'Impossible de tracer ce diagramme',
    renderingDiagram: 'Tracé du diagramme…',
    writeCode: 'Écrivez du code…',
    writeMarkdown: 'Écrivez en Markdown…',
    // The count is printed once, before the noun chosen for it: 12 gives "12 lignes" and 1 gives
    // "1 ligne".
    lineCount: (count) => `${count} ${plural(count, { one: 'ligne', other: 'lignes' })}`,
  },
  recipe: {
    chooseIcon: 'Choisir une icône',
    selectedIcon: 'Icône sélectionnée',
    chooseTemplate: 'Choisissez un exemple',
    templateSubtitle: 'Partez d’un prompt tout prêt et adaptez-le',
    optimizePrompt: 'Optimiser le prompt',
    perfectPrompt: 'Peaufiner le prompt',
    preview: 'Forme',
    selection: 'Format',
    value: 'Nombre',
    templates: {
      'blog-writer': {
        name: 'Rédacteur de blog',
        description: 'Des articles bien référencés, dans votre ton',
      },
      'code-reviewer': {
        name: 'Relecteur de code',
        description: 'Repérez les bugs et écrivez un code plus propre',
      },
      'market-analyst': { name: 'Analyste de marché', description: 'Concurrents, tendances et opportunités' },
      'brand-namer': { name: 'Créateur de noms de marque', description: 'Des noms mémorables, avec slogans' },
      'slack-email-agent': {
        name: 'De Slack à l’e-mail',
        description: 'Un récapitulatif par e-mail des messages importants',
      },
      'meeting-summarizer': {
        name: 'Résumé de réunion',
        description: 'Décisions et actions tirées de vos notes',
      },
    },
  },
} satisfies SecondarySurfacesCopy;
