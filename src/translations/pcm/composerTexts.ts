/*
 * Nigerian Pidgin text for attaching photos, files, projects and recipes to a message, keyed by
 * the English text with numbered tokens for values.
 */
import type { composerTexts } from '@/chat/composer/composerTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Each token must reappear in the translation, though it may move: with 2 and 10, '{{p0}} of
 * {{p1}} attached' becomes “You don attach 2 out of 10”. The meetings entry starts with a comma
 * and a space because it continues other text, so that opening must be kept.
 */
export default {
  'Choose a source': 'Pick source',
  'Every slot is full': 'All the slots don full',
  '1 photo': '1 photo',
  'Up to {{p0}}': 'Reach {{p0}}',
  'No slots left': 'No slot remain',
  '{{p0}} MB max': 'No pass {{p0}} MB',
  'Take a photo now, crop before it attaches': 'Snap photo now, crop am before e attach',
  'Pick images already on this device': 'Pick pictures wey dey this device',
  'Paste a copied image straight into the message': 'Paste picture wey you copy straight inside the message',
  '{{p0}} of {{p1}} attached': 'You don attach {{p0}} out of {{p1}}',
  '{{p0}} slots left': '{{p0}} slots remain',
  'Remove one to add another': 'Comot one make you add another',
  'Library image': 'Media collection picture',
  'Library file': 'Media collection file',
  'No recipes found': 'We no see any recipe',
  'Try a different search or browse all recipes': 'Search another thing or look all the recipes',
  General: 'General',
  Projects: 'Projects',
  'Attach existing files and apps': 'Attach files and apps wey you don already get',
  ', {{p0}} meetings': ', {{p0}} meetings',
} satisfies Translation<typeof composerTexts>;
