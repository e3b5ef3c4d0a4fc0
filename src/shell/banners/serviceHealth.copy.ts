import { defineCopy } from '@/i18n/copy';

/** The names of the service's features, by the keys under which it reports them. */
export const getServiceHealthCopy = defineCopy('serviceHealth', {
  agent: 'Agent',
  auth: 'Sign-in',
  canvas: 'Canvas',
  chat: 'Chat',
  connections: 'Connected apps',
  contexts: 'Contexts',
  dictation: 'Dictation',
  images: 'Image generation',
  library: 'Library',
  marketplace: 'Marketplace',
  media: 'Media generation',
  meetings: 'Meetings',
  music: 'Music generation',
  notifications: 'Notifications',
  plans: 'Plans',
  recipes: 'Recipes',
  research: 'Research',
  search: 'Search',
  sharing: 'Sharing',
  uploads: 'File uploads',
  video: 'Video generation',
  voice: 'Live voice',
  other: 'Other features',
});

/** Turns a key that the app doesn't know yet into words: "deep_research" becomes "Deep research". */
const asWords = (key: string) => {
  const words = key.replace(/[^\p{L}\p{N}]+/gu, ' ').trim();
  return words.charAt(0).toUpperCase() + words.slice(1);
};

export function getServiceHealthFeatureName(locale: unknown, feature: string): string {
  const names = getServiceHealthCopy(locale);
  return new Map(Object.entries(names)).get(feature) ?? (asWords(feature) || names.other);
}
