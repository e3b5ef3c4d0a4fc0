/*
 * Maps English account settings texts to German, covering the profile photo and the email address.
 */
import type { Translation } from '@/i18n/copy';
import type { settingsTexts } from '@/settings/settingsTexts.copy';

/**
 * Capitals are part of the text, so EMAIL becomes "E-MAIL" here and not through styling. The size
 * limit marker needs its unit included: "5 MB" gives "Profilfotos dürfen höchstens 5 MB groß
 * sein."
 */
export default {
  SUPPORT: 'SUPPORT',
  'Profile photo': 'Profilfoto',
  '{{p0}}, up to {{p1}}.': '{{p0}}, bis zu {{p1}}.',
  Change: 'Ändern',
  Remove: 'Entfernen',
  EMAIL: 'E-MAIL',
  Verified: 'Bestätigt',
  "Email is managed by your {{p0}} sign-in and can't be changed here.":
    'Die E-Mail wird über deine Anmeldung mit {{p0}} verwaltet und lässt sich hier nicht ändern.',
  "Email is tied to your account and can't be changed here.":
    'Die E-Mail ist an dein Konto gebunden und lässt sich hier nicht ändern.',
  'Image too large': 'Bild zu groß',
  'Profile photos are limited to {{p0}}. Please choose a smaller image.':
    'Profilfotos dürfen höchstens {{p0}} groß sein. Bitte wähle ein kleineres Bild.',
} satisfies Translation<typeof settingsTexts>;
