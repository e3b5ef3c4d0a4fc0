/*
 * Holds the English texts for the canvas and for recipes with their ready-made templates.
 * `defineCopy` registers them and returns a getter that gives the texts for a language.
 */
import { defineCopy } from './copy';

/**
 * The table's name must equal this file's name without `.copy.ts`, and translations use it as
 * their file name: `translations.test.ts` compares them.
 */
export const getIosSecondarySurfacesCopy = defineCopy('secondarySurfaces', {
  canvas: {
    add: 'Add',
    addLink: 'Add link',
    removeLink: 'Remove link',
    cancel: 'Cancel',
    closeTab: 'Close tab',
    diagramError: 'This diagram couldn’t be drawn',
    renderingDiagram: 'Drawing diagram…',
    writeCode: 'Write code…',
    writeMarkdown: 'Write in Markdown…',
    // Only 1 takes the singular: 0 gives "0 lines". A translation must also supply a function
    // here, as a plain string would be of another kind.
    lineCount: (count: number) => `${count} ${count === 1 ? 'line' : 'lines'}`,
  },
  recipe: {
    chooseIcon: 'Choose icon',
    selectedIcon: 'Selected icon',
    chooseTemplate: 'Choose a template',
    templateSubtitle: 'Start from a ready-made prompt and make it yours',
    perfectPrompt: 'Perfect prompt',
    // Labels of an image step's settings: its aspect ratio, file format and number of images.
    preview: 'Shape',
    selection: 'Format',
    value: 'Count',
    templates: {
      'blog-writer': { name: 'Blog writer', description: 'Search-friendly articles in your tone' },
      'code-reviewer': { name: 'Code reviewer', description: 'Find bugs and cleaner ways to write code' },
      'market-analyst': { name: 'Market analyst', description: 'Competitors, trends and opportunities' },
      'brand-namer': { name: 'Brand namer', description: 'Memorable names with taglines' },
      'slack-email-agent': {
        name: 'Slack to email',
        description: 'Email digests of the messages that matter',
      },
      'meeting-summarizer': {
        name: 'Meeting summarizer',
        description: 'Decisions and action items from your notes',
      },
    },
  },
});
