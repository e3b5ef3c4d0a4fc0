/*
 * French wording for the account settings, mainly the profile photo and the e-mail address, keyed
 * by the English text.
 */
import type { Translation } from '@/i18n/copy';
import type { settingsTexts } from '@/settings/settingsTexts.copy';

/**
 * Placeholder numbers restart in each sentence: {{p0}} is a sign-in provider in one and a size
 * limit in another. Keys with a straight apostrophe sit in double quotes, and replacing it with a
 * curly one would make a different key. Headings are capitalised in the text itself.
 */
export default {
  SUPPORT: 'ASSISTANCE',
  'Profile photo': 'Photo de profil',
  '{{p0}}, up to {{p1}}.': '{{p0}}, jusqu’à {{p1}}.',
  Change: 'Modifier',
  Remove: 'Retirer',
  EMAIL: 'E-MAIL',
  Verified: 'Vérifié',
  "Email is managed by your {{p0}} sign-in and can't be changed here.":
    'L’e-mail est géré par votre connexion {{p0}} et ne peut pas être modifié ici.',
  "Email is tied to your account and can't be changed here.":
    'L’e-mail est lié à votre compte et ne peut pas être modifié ici.',
  'Image too large': 'Image trop volumineuse',
  'Profile photos are limited to {{p0}}. Please choose a smaller image.':
    'Les photos de profil sont limitées à {{p0}}. Choisissez une image plus petite.',
} satisfies Translation<typeof settingsTexts>;
