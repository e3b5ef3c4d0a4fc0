/*
 * Holds the English texts of the model selector in one tree. `defineCopy` turns the tree into a
 * getter that takes a locale, as in getModelSelectorCopy('en'), and the exported type follows from
 * what that getter returns. Texts that contain a number or a name are functions, which the caller
 * completes. buildSelectorEntries takes its section titles and the names of foreign categories
 * from here.
 */
import { defineCopy } from '@/i18n/copy';

/**
 * Some keys are looked up with data: `categories` is indexed with the result of getModelCategory,
 * so each category needs an entry under its own key. The titles in `sections` are put in capitals
 * by buildSelectorEntries, which turns 'Favorites' into 'FAVORITES'.
 */
export const getModelSelectorCopy = defineCopy('modelSelector', {
  selector: {
    title: 'Model Switchboard',
    close: 'Close model switchboard',
    search: 'Search models…',
    searchAll: (count: number) => `Search all ${count} models`,
    clearSearch: 'Clear model search',
    noFilterResults: 'No models match the selected filters',
    noMatches: 'No models match your filters',
    noModels: 'No models available',
    info: 'info',
  },
  sections: {
    best: 'BEST FOR THIS CHAT',
    favorites: 'Favorites',
    recent: 'Recently Used',
    other: 'Other',
  },
  categories: {
    chat: 'Chat',
    image: 'Image',
    video: 'Video',
    audio: 'Audio',
    music: 'Music',
  },
  menus: {
    category: (name: string) => `Model category: ${name}`,
    // Only 1 takes the singular; 0 gives '0 models'.
    modelCount: (count: number) => (count === 1 ? '1 model' : `${count} models`),
    filters: 'Capability filters',
    // The number is part of the label: 2 gives 'Capability filters, 2 active'.
    activeFilters: (count: number) => `Capability filters, ${count} active`,
    noProviders: 'No providers in this category',
  },
  attachments: {
    unnamed: 'Attachment',
    // Stands in for the names if there are several attachments, as in '2 attachments · 1.0 MB'. A
    // single one is described by its name, or by `unnamed` if the name is empty.
    several: (count: number) => `${count} attachments`,
    // `count` is the number of those that can't read, not of the attachments. "It" stands for one
    // attachment and "them" in the next text for several, so 3 with one attachment gives '3 can’t
    // read it'.
    cannotReadIt: (count: number) => `${count} can’t read it`,
    cannotReadThem: (count: number) => `${count} can’t read them`,
    cannotReadNote: 'Can’t read attachments — text only',
  },
  badges: {
    default: 'Default',
    active: 'Active',
  },
  actions: {
    // The model's name is in the label, so the buttons of two models in one list read differently.
    addFavorite: (name: string) => `Add ${name} to favorites`,
    removeFavorite: (name: string) => `Remove ${name} from favorites`,
    chooseModel: (name: string) => `Choose ${name}`,
  },
  detail: {
    back: 'Back',
    more: 'more',
    less: 'less',
    bestFor: 'Best For',
    capabilities: 'Capabilities',
    technicalDetails: 'Technical Details',
    contextWindow: 'Context Window',
    maxOutput: 'Max Output',
    inputTypes: 'Input Types',
    outputTypes: 'Output Types',
    // Takes text, so the caller formats the number first: '200K' gives '200K tokens'.
    tokenCount: (size: string) => `${size} tokens`,
    selectModel: (name: string) => `Select ${name}`,
    defaultModel: 'Default Model',
  },
  modalities: {
    text: 'Text',
    image: 'Image',
    audio: 'Audio',
    video: 'Video',
    file: 'File',
  },
  useCases: {
    complexAnalysis: {
      label: 'Complex Analysis',
      description: 'Multi-step problem solving, research, and deep reasoning tasks',
    },
    imageUnderstanding: {
      label: 'Image Understanding',
      description: 'Analyze photos, diagrams, screenshots, and visual documents',
    },
    creativeImagery: {
      label: 'Creative Imagery',
      description: 'Generate artwork, illustrations, and visual concepts',
    },
    research: {
      label: 'Live Research',
      description: 'Access real-time information and current events',
    },
    longDocuments: {
      label: 'Long Documents',
      description: 'Process lengthy documents, code reviews, and research papers',
    },
    coding: {
      label: 'Coding',
      description: 'Code generation, debugging, and technical problem solving',
    },
    generalChat: {
      label: 'General Chat',
      description: 'Everyday conversations and quick questions',
    },
    writing: {
      label: 'Writing',
      description: 'Creative writing, editing, and content creation',
    },
    toolUse: {
      label: 'Tool Integration',
      description: 'Execute functions, use APIs, and structured operations',
    },
  },
  capabilityDetails: {
    vision: {
      label: 'Vision',
      supported: 'Can understand and analyze images, screenshots, diagrams, and documents',
    },
    reasoning: {
      label: 'Extended Thinking',
      supported: 'Uses step-by-step reasoning to solve complex multi-step problems',
    },
    image_gen: {
      label: 'Image Generation',
      supported: 'Can create images, artwork, and visual content from descriptions',
    },
    video_gen: {
      label: 'Video',
      supported: 'Video generation',
    },
    audio_output: {
      label: 'Audio',
      supported: 'Audio output — can generate speech',
    },
    web_search: {
      label: 'Web Search',
      supported: 'Can access real-time information from the internet',
    },
    function_calling: {
      label: 'Tools & Functions',
      supported: 'Can use external tools, APIs, and structured operations',
    },
  },
});

/**
 * Derived from the getter, so a text added to the tree is in the type without a second
 * declaration.
 */
export type ModelSelectorCopy = ReturnType<typeof getModelSelectorCopy>;
