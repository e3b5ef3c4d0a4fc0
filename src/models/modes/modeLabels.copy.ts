/*
 * Defines the texts for the mode names, the mode list's headings and the preset hints.
 */
import { defineCopy } from '@/i18n/copy';

export const getModeLabelsCopy = defineCopy('modeLabels', {
  title: 'Mode',
  browseAll: 'Browse all models',
  forThisMessage: 'For this message',
  chat: 'Chat',
  thinking: 'Thinking',
  plan: 'Draft a plan',
  image: 'Image',
  video: 'Video',
  music: 'Music',
  speech: 'Speech',
  research: 'Research',
  build: 'Build',
  deck: 'Deck',
  buildHint: 'A site, an app, or a working prototype',
  deckHint: 'A slide deck from this conversation',
});

/**
 * Derived from the getter, so a label key that has no text fails type checking.
 */
export type ModeLabelsCopy = ReturnType<typeof getModeLabelsCopy>;
