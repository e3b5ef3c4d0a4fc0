/*
 * Maps the English profile and email texts in settings to Bengali.
 */
import type { Translation } from '@/i18n/copy';
import type { settingsTexts } from '@/settings/settingsTexts.copy';

/**
 * Placeholder numbers count per sentence, so the size limit is {{p1}} after a list of formats but
 * {{p0}} in the message about a large image. The two format lists differ only in whether HEIC is
 * offered.
 */
export default {
  SUPPORT: 'সহায়তা',
  'Profile photo': 'প্রোফাইল ছবি',
  '{{p0}}, up to {{p1}}.': '{{p0}}, সর্বোচ্চ {{p1}}।',
  'JPG, PNG, GIF or WebP': 'JPG, PNG, GIF বা WebP',
  'JPG, PNG, GIF, WebP or HEIC': 'JPG, PNG, GIF, WebP বা HEIC',
  Change: 'বদলান',
  Remove: 'সরান',
  EMAIL: 'ইমেল',
  Verified: 'যাচাই করা',
  "Email is managed by your {{p0}} sign-in and can't be changed here.":
    'ইমেল আপনার {{p0}} সাইন ইনের সঙ্গে যুক্ত, এখানে বদলানো যাবে না।',
  "Email is tied to your account and can't be changed here.":
    'ইমেল আপনার অ্যাকাউন্টের সঙ্গে যুক্ত, এখানে বদলানো যাবে না।',
  'Image too large': 'ছবিটি খুব বড়',
  'Profile photos are limited to {{p0}}. Please choose a smaller image.':
    'প্রোফাইল ছবি সর্বোচ্চ {{p0}} হতে পারে। একটি ছোট ছবি বেছে নিন।',
} satisfies Translation<typeof settingsTexts>;
