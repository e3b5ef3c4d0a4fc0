/*
 * Supplies Pidgin copy for a model picker: its search, sections, filters, attachment warnings,
 * favourites and model details. Plain strings cover fixed labels, while small functions insert a
 * count or name and hold no state. Use cases and capabilities pair a short label with a longer
 * explanation.
 */
import type { Translation } from '@/i18n/copy';
import type { getModelSelectorCopy } from '@/models/selector/modelSelector.copy';

/**
 * Keys such as image_gen and web_search under capabilityDetails are identifiers and keep their
 * underscores; only the label and supported texts are translated.
 */
export default {
  selector: {
    title: 'Model switchboard',
    close: 'Close model switchboard',
    search: 'Find models…',
    // The count is inserted as given, with no singular form: 40 gives "Search all the 40 models".
    searchAll: (count) => `Search all the ${count} models`,
    noFilterResults: 'No model match the filters wey you pick',
    noMatches: 'No model match your filters',
    noModels: 'No model dey',
    info: 'info',
  },
  sections: {
    best: 'WEY BEST FOR THIS CHAT',
    favorites: 'Favorites',
    recent: 'Wey you just use',
    other: 'Others',
  },
  categories: {
    chat: 'Chat',
    image: 'Picture',
    video: 'Video',
    audio: 'Audio',
    music: 'Music',
  },
  menus: {
    // The name follows a colon, so it needs no change of case.
    category: (name) => `Model category: ${name}`,
    // Only exactly 1 takes the singular; 0 gives "0 models" and 5 gives "5 models".
    modelCount: (count) => (count === 1 ? '1 model' : `${count} models`),
    filters: 'Capability filters',
    // Extends the plain filters label with the number switched on, for example "Capability
    // filters, 2 dey on".
    activeFilters: (count) => `Capability filters, ${count} dey on`,
    noProviders: 'No provider dey this category',
  },
  attachments: {
    unnamed: 'Attachment',
    // Has a plural form only, so it reads correctly from 2 upwards; unnamed covers a single
    // attachment without a name.
    several: (count) => `${count} attachments`,
    // "am" refers to one attachment, whatever the count: 3 gives "3 no fit read am".
    cannotReadIt: (count) => `${count} no fit read am`,
    // "dem" refers to several attachments, so choosing between this and the previous function
    // depends on the attachments, not on count.
    cannotReadThem: (count) => `${count} no fit read dem`,
    cannotReadNote: 'E no fit read attachments — na only text',
  },
  badges: { default: 'Default', active: 'Active' },
  actions: {
    // Includes the name so that the label makes sense on its own, away from the model's row.
    addFavorite: (name) => `Put ${name} for favorites`,
    removeFavorite: (name) => `Comot ${name} from favorites`,
    // Produces the same sentence as detail.selectModel, so a wording change belongs in both.
    chooseModel: (name) => `Pick ${name}`,
  },
  detail: {
    back: 'Go back',
    more: 'more',
    less: 'show small',
    bestFor: 'Wetin e good for',
    capabilities: 'Wetin e fit do',
    technicalDetails: 'Technical details',
    contextWindow: 'Context window',
    maxOutput: 'Max output',
    inputTypes: 'Input types',
    outputTypes: 'Output types',
    // Adds only the unit; any grouping or abbreviation must already be in size, so "128K" gives
    // "128K tokens".
    tokenCount: (size) => `${size} tokens`,
    selectModel: (name) => `Pick ${name}`,
    defaultModel: 'Default model',
  },
  modalities: {
    text: 'Text',
    image: 'Picture',
    audio: 'Audio',
    video: 'Video',
    file: 'File',
  },
  useCases: {
    complexAnalysis: {
      label: 'Analysis wey hard',
      description: 'To solve problem wey get many steps, research and deep reasoning',
    },
    imageUnderstanding: {
      label: 'To understand pictures',
      description: 'E fit check photos, diagrams, screenshots and visual documents',
    },
    creativeImagery: {
      label: 'Creative pictures',
      description: 'E fit make artwork, drawings and visual ideas',
    },
    research: {
      label: 'Live research',
      description: 'E fit get latest information and wetin dey happen now',
    },
    longDocuments: {
      label: 'Long documents',
      description: 'E fit handle long documents, code reviews and research papers',
    },
    coding: { label: 'Coding', description: 'To write code, fix bugs and solve technical problems' },
    generalChat: { label: 'General chat', description: 'Everyday talk and quick questions' },
    writing: { label: 'Writing', description: 'Creative writing, editing and to make content' },
    toolUse: {
      label: 'Tool connection',
      description: 'E fit run functions, use APIs and do structured operations',
    },
  },
  capabilityDetails: {
    vision: {
      label: 'Vision',
      supported: 'E fit understand and check pictures, screenshots, diagrams and documents',
    },
    reasoning: {
      label: 'Long thinking',
      supported: 'E dey reason step by step to solve hard problems wey get many steps',
    },
    image_gen: {
      label: 'Picture generation',
      supported: 'E fit make pictures, artwork and visual content from wetin you describe',
    },
    video_gen: { label: 'Video', supported: 'Video generation' },
    audio_output: { label: 'Audio', supported: 'Audio output — e fit talk' },
    web_search: { label: 'Web search', supported: 'E fit get latest information from the internet' },
    function_calling: {
      label: 'Tools and functions',
      supported: 'E fit use outside tools, APIs and structured operations',
    },
  },
} satisfies Translation<typeof getModelSelectorCopy>;
