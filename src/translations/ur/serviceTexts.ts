/*
 * Maps English messages about required single sign-on and a failed language change to Urdu, with
 * the exact English sentence as key.
 */
import type { Translation } from '@/i18n/copy';
import type { serviceTexts } from '@/services/serviceTexts.copy';

export default {
  'SSO required': 'SSO لازمی ہے',
  'Your organization requires SSO. Please sign in via SSO.':
    'آپ کے ادارے میں SSO لازمی ہے۔ SSO سے سائن ان کریں۔',
  'Failed to update language': 'زبان اپ ڈیٹ نہیں ہو سکی',
} satisfies Translation<typeof serviceTexts>;
