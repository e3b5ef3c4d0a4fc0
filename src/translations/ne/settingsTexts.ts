/*
 * Translates the profile and email texts of the settings, keyed by the English text.
 */
import type { Translation } from '@/i18n/copy';
import type { settingsTexts } from '@/settings/settingsTexts.copy';

/**
 * The pattern “{{p0}}, up to {{p1}}.” suits a format list and a size: “JPG, PNG, GIF वा WebP” and
 * “5 MB” give “JPG, PNG, GIF वा WebP, 5 MB सम्म।”. Capitals in keys like EMAIL have no counterpart
 * in Devanagari.
 */
export default {
  SUPPORT: 'सहायता',
  'Profile photo': 'प्रोफाइल फोटो',
  '{{p0}}, up to {{p1}}.': '{{p0}}, {{p1}} सम्म।',
  'JPG, PNG, GIF or WebP': 'JPG, PNG, GIF वा WebP',
  'JPG, PNG, GIF, WebP or HEIC': 'JPG, PNG, GIF, WebP वा HEIC',
  Change: 'बदल्नुहोस्',
  Remove: 'हटाउनुहोस्',
  EMAIL: 'इमेल',
  Verified: 'प्रमाणित',
  "Email is managed by your {{p0}} sign-in and can't be changed here.":
    'इमेल तपाईंको {{p0}} साइन इनसँग जोडिएको छ र यहाँ बदल्न सकिँदैन।',
  "Email is tied to your account and can't be changed here.": 'इमेल तपाईंको खातासँग जोडिएको छ र यहाँ बदल्न सकिँदैन।',
  'Image too large': 'फोटो धेरै ठूलो छ',
  'Profile photos are limited to {{p0}}. Please choose a smaller image.':
    'प्रोफाइल फोटो {{p0}} सम्मको हुन सक्छ। कृपया सानो फोटो छान्नुहोस्।',
} satisfies Translation<typeof settingsTexts>;
