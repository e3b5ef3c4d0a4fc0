/*
 * Pidgin copy for two areas, a canvas editor and a recipe builder, including names and
 * descriptions for the builder's starter templates.
 */
import type { SecondarySurfacesCopy } from '@/i18n/secondarySurfaces.copy';

/**
 * Template keys such as 'blog-writer' are identifiers: the hyphen is why they are quoted, and they
 * stay in English while name and description are translated. In recipe, the displayed text for
 * preview, selection and value is "Shape", "Format" and "How many", so read the value before
 * reusing a key elsewhere.
 */
export default {
  canvas: {
    add: 'Add',
    addLink: 'Add link',
    removeLink: 'Comot link',
    cancel: 'Cancel',
    closeTab: 'Close tab',
    diagramError: 'We no fit draw this diagram',
    renderingDiagram: 'We dey draw the diagram…',
    writeCode: 'Write your code…',
    writeMarkdown: 'Use Markdown write…',
    // Only 1 is singular: 0 gives "0 lines", 1 gives "1 line" and 12 gives "12 lines".
    lineCount: (count) => `${count} ${count === 1 ? 'line' : 'lines'}`,
  },
  recipe: {
    chooseIcon: 'Pick icon',
    selectedIcon: 'Icon wey you pick',
    chooseTemplate: 'Pick template',
    templateSubtitle: 'Start from prompt wey don ready and turn am to your own',
    optimizePrompt: 'Make prompt better',
    perfectPrompt: 'Make prompt perfect',
    preview: 'Shape',
    selection: 'Format',
    value: 'How many',
    templates: {
      'blog-writer': {
        name: 'Blog writer',
        description: 'Articles for your own tone wey search go easily find',
      },
      'code-reviewer': {
        name: 'Code reviewer',
        description: 'Find bugs and ways wey clean pass to write code',
      },
      'market-analyst': {
        name: 'Market analyst',
        description: 'Competitors, wetin dey trend and opportunities',
      },
      'brand-namer': { name: 'Brand namer', description: 'Names wey people go remember, with taglines' },
      'slack-email-agent': {
        name: 'Slack go email',
        description: 'Email summary of the messages wey matter',
      },
      'meeting-summarizer': {
        name: 'Meeting summarizer',
        description: 'Decisions and things to do from your notes',
      },
    },
  },
} satisfies SecondarySurfacesCopy;
