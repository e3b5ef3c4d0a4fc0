/*
 * Pidgin text for account settings, mainly the profile photo and the reasons an email address
 * cannot be edited.
 */
import type { Translation } from '@/i18n/copy';
import type { settingsTexts } from '@/settings/settingsTexts.copy';

/**
 * Capitals are part of both key and value in SUPPORT and EMAIL. In the photo hint, {{p0}} comes
 * before the limit {{p1}}, so their numbers must not be swapped.
 */
export default {
  SUPPORT: 'SUPPORT',
  'Profile photo': 'Profile photo',
  '{{p0}}, up to {{p1}}.': '{{p0}}, make e no pass {{p1}}.',
  Change: 'Change',
  Remove: 'Comot',
  EMAIL: 'EMAIL',
  Verified: 'E don verify',
  "Email is managed by your {{p0}} sign-in and can't be changed here.":
    'Na your {{p0}} sign-in dey manage the email, you no fit change am here.',
  "Email is tied to your account and can't be changed here.":
    'The email tie to your account, you no fit change am here.',
  'Image too large': 'Picture too big',
  'Profile photos are limited to {{p0}}. Please choose a smaller image.':
    'Profile photo no fit pass {{p0}}. Abeg pick picture wey small pass this one.',
} satisfies Translation<typeof settingsTexts>;
