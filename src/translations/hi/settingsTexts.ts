/*
 * Maps English profile photo and email texts on the settings screen to Hindi.
 */
import type { Translation } from '@/i18n/copy';
import type { settingsTexts } from '@/settings/settingsTexts.copy';

/**
 * Double-quoted keys contain a straight apostrophe, unlike the curly one used in some other text
 * lists; swapping it would create a different key. With “JPG” and “5 MB”, the limit line reads
 * “JPG, 5 MB तक।”.
 */
export default {
  SUPPORT: 'सहायता',
  'Profile photo': 'प्रोफ़ाइल फ़ोटो',
  '{{p0}}, up to {{p1}}.': '{{p0}}, {{p1}} तक।',
  'JPG, PNG, GIF or WebP': 'JPG, PNG, GIF या WebP',
  'JPG, PNG, GIF, WebP or HEIC': 'JPG, PNG, GIF, WebP या HEIC',
  Change: 'बदलें',
  Remove: 'हटाएँ',
  EMAIL: 'ईमेल',
  Verified: 'सत्यापित',
  "Email is managed by your {{p0}} sign-in and can't be changed here.":
    'ईमेल आपके {{p0}} साइन इन से जुड़ा है और यहाँ बदला नहीं जा सकता।',
  "Email is tied to your account and can't be changed here.": 'ईमेल आपके खाते से जुड़ा है और यहाँ बदला नहीं जा सकता।',
  'Image too large': 'फ़ोटो बहुत बड़ी है',
  'Profile photos are limited to {{p0}}. Please choose a smaller image.':
    'प्रोफ़ाइल फ़ोटो {{p0}} तक की हो सकती है। कृपया छोटी फ़ोटो चुनें।',
} satisfies Translation<typeof settingsTexts>;
