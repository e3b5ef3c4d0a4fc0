/*
 * Contains the Bengali text for listing, creating, editing and deleting brand kits, including the
 * empty state and the summaries shown for logos, colours, fonts and tone.
 */
import type { getBrandKitScreenCopy } from '@/brand-kit/brandKitScreen.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Values here are plain strings, so {{name}} and {{count}} must stay spelled exactly as they are
 * to be replaced later. With a count of 2, slotsFilled reads "5টির মধ্যে 2টি যোগ হয়েছে"; the
 * total of 5 is fixed text.
 */
export default {
  title: 'ব্র্যান্ড কিট',
  loadFailed: 'ব্র্যান্ড কিট লোড হয়নি',
  emptyTitle: 'এখনও কোনো ব্র্যান্ড কিট নেই',
  emptyBody: 'AI-এর জন্য লোগো, রং, ফন্ট ও লেখার ধরন যোগ করুন।',
  create: 'ব্র্যান্ড কিট তৈরি করুন',
  defaultName: '{{name}} ব্র্যান্ড',
  createFailed: 'ব্র্যান্ড কিট তৈরি হয়নি',
  updateFailed: 'ব্র্যান্ড কিট আপডেট হয়নি',
  deleteQuestion: 'এই ব্র্যান্ড কিট মুছবেন?',
  deleteBody: 'এর লোগো ও সেটিংস চিরতরে মুছে যাবে।',
  delete: 'মুছুন',
  deleteFailed: 'ব্র্যান্ড কিট মোছা যায়নি',
  primaryLogo: 'প্রধান লোগো',
  overviewApplyHelp: 'আপনার লোগো ও রং ব্যবহার হয়।',
  identitySummary: 'নাম ও বিবরণ',
  slotsFilled: '5টির মধ্যে {{count}}টি যোগ হয়েছে',
  noColors: 'এখনও কোনো রং নেই',
  colorsConfigured: 'বাছাই করা রং: {{count}}',
  typographySummary: 'শিরোনাম ও মূল লেখার ফন্ট',
  noTone: 'এখনও কোনো সুর নেই',
  toneTraits: 'সুরের বৈশিষ্ট্য: {{count}}',
  deleteBrandKit: 'ব্র্যান্ড কিট মুছুন',
} satisfies Translation<typeof getBrandKitScreenCopy>;
