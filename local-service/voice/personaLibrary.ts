// The ready-made personas. A persona is a voice for calls, with a character.

export const PERSONA_CATEGORIES = [
  { slug: 'everyday', name: 'Everyday' },
  { slug: 'work', name: 'Work' },
  { slug: 'learning', name: 'Learning' },
  { slug: 'custom', name: 'Custom' },
];

/**
 * Spread under each entry of the library, so an entry names only what differs: "Storyteller" has
 * no description and keeps null, and "Marin" keeps the voice "Zephyr". The casts widen the types,
 * so that null or an empty list can later give way to text. The spread is shallow: personas
 * without their own `tags` would share this one array.
 */
export const PERSONA_DEFAULTS = {
  name: '',
  description: null as string | null,
  instructions: '',
  defaultLanguage: null as string | null,
  defaultVoice: 'Zephyr',
  thinkingLevel: 'medium',
  searchEnabled: true,
  categoryId: null as string | null,
  categorySlug: 'custom',
  tags: [] as string[],
  accentColor: '#10b981',
  portraitUrl: null,
  isDefault: false,
  isFeatured: false,
};

/**
 * The position in the list becomes the last digit of the id: "Marin" gets 0 and "Storyteller" 4.
 * Moving or inserting an entry therefore changes the ids of others, and an eleventh entry would
 * make the id one digit too long for a UUID. `categoryId` is taken from the entry itself, not from
 * the defaults, so each entry must name its `categorySlug`.
 */
export const PERSONA_LIBRARY = [
  {
    name: 'Marin',
    description: 'Warm, brief and ready to help',
    instructions: 'Speak warmly and to the point. Ask one question at a time, and offer the next step.',
    categorySlug: 'everyday',
    tags: ['friendly', 'assistant'],
    accentColor: '#f97316',
    isDefault: true,
    isFeatured: true,
  },
  {
    name: 'Harbour Master',
    description: 'Turns a muddle into a plan',
    instructions: 'Speak calmly and with authority. Sort what you hear into decisions, owners and dates.',
    defaultVoice: 'Charon',
    categorySlug: 'work',
    tags: ['planning', 'meetings'],
    accentColor: '#3b82f6',
    isFeatured: true,
  },
  {
    name: 'Sparring Partner',
    description: 'Finds the weak spot before others do',
    instructions: 'Speak briskly. Challenge each claim once, fairly, and say what would convince you.',
    defaultVoice: 'Kore',
    thinkingLevel: 'high',
    categorySlug: 'work',
    tags: ['debate', 'pitch'],
    accentColor: '#ef4444',
  },
  {
    name: 'Lucía',
    description: 'Patient Spanish conversation',
    instructions: 'Speak slowly and clearly. Repeat a mistaken sentence correctly, and then go on.',
    defaultVoice: 'Aoede',
    defaultLanguage: 'Spanish',
    categorySlug: 'learning',
    tags: ['language', 'tutor'],
    accentColor: '#ec4899',
  },
  {
    name: 'Storyteller',
    instructions:
      'Speak **softly**, with long pauses. Tell stories of the sea, and let the listener choose the way.',
    defaultVoice: 'Vindemiatrix',
    searchEnabled: false,
    categorySlug: 'everyday',
    tags: ['bedtime'],
    accentColor: '#8b5cf6',
  },
].map((persona, index) => ({
  ...PERSONA_DEFAULTS,
  ...persona,
  id: `9e750000-0000-4000-8000-00000000000${index}`,
  categoryId: persona.categorySlug,
}));
