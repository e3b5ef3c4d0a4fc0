/*
 * Holds the Nigerian Pidgin text for listing, creating, editing and deleting brand kits. The
 * entries are plain strings, and those that carry a number or a name mark its place with a
 * double-brace token.
 */
import type { getBrandKitScreenCopy } from '@/brand-kit/brandKitScreen.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Tokens such as {{name}} must survive rewording exactly, because no code here fills them. The 5
 * in slotsFilled is fixed text and will not follow a change in the number of slots.
 */
export default {
  title: 'Brand kit',
  loadFailed: 'We no fit load the brand kit',
  emptyTitle: 'No brand kit dey yet',
  emptyBody: 'Add logos, colours, fonts and voice wey AI go follow.',
  create: 'Create brand kit',
  defaultName: '{{name}} brand',
  createFailed: 'We no fit create the brand kit',
  updateFailed: 'We no fit update the brand kit',
  deleteQuestion: 'You wan delete this brand kit?',
  deleteBody: 'The logos and settings go comot forever.',
  delete: 'Delete',
  deleteFailed: 'We no fit delete the brand kit',
  primaryLogo: 'Main logo',
  overviewApplyHelp: 'E dey use your logos and colours.',
  identitySummary: 'Name and description',
  slotsFilled: 'You don add {{count}} out of 5',
  noColors: 'No colour dey yet',
  colorsConfigured: 'Colours wey you set: {{count}}',
  typographySummary: 'Fonts for heading and body',
  noTone: 'No tone dey yet',
  toneTraits: 'Tone traits: {{count}}',
  deleteBrandKit: 'Delete brand kit',
} satisfies Translation<typeof getBrandKitScreenCopy>;
