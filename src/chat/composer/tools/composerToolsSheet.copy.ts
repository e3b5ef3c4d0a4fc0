/*
 * Holds the wording of the composer's tools sheet: titles, buttons, two count texts, and a label
 * and a blurb for the plan depths off, auto and thorough, which use the same keys in both maps.
 */
import { defineCopy } from '@/i18n/copy';

export const getComposerToolsSheetCopy = defineCopy('composerToolsSheet', {
  composer: 'Composer',
  sendingWith: 'Sending with',
  add: 'Add',
  open: 'Open',
  done: 'Done',
  beforeIPlan: 'Before I plan',
  yourContexts: 'Your contexts',
  yourMeetings: 'Your meetings',
  favoritesAndYours: 'Favorites & yours',
  noRecipesTitle: 'No recipes yet',
  // Zero isn't special here: it gives "0 connected".
  connected: (count: number) => `${count} connected`,
  pending: (count: number) => `${count} pending`,
  planLabels: {
    off: 'Never',
    auto: 'When it matters',
    thorough: 'Thorough',
  },
  planBlurbs: {
    off: 'Draft immediately. Every guess still shows up as an assumption.',
    auto: "Only what can't be answered from your contexts, meetings and files.",
    thorough: "More questions, tighter plan. Best for work you'll run repeatedly.",
  },
});
