/*
 * Provides Bengali text for picking saved skills for the next message and for reviewing drafts the
 * assistant wrote. The wording stresses that a draft has no effect until it is saved.
 */
import type { getComposerSkillsCopy } from '@/chat/composer/skills/composerSkills.copy';
import type { Translation } from '@/i18n/copy';

export default {
  title: 'স্কিল',
  // The maximum is supplied by the caller; the text also says the selection is cleared after
  // sending.
  hint: (count) => `পরের মেসেজের জন্য সর্বোচ্চ ${count}টি বেছে নিন। পাঠানোর পর এগুলো সরে যায়।`,
  empty: 'এখনও কিছু সেভ করা নেই। নিচে একটি তৈরি করুন — আপনার বর্ণনা থেকে সহকারী লিখে দেবে।',
  create: 'স্কিল তৈরি করুন',
  createHint: 'যে কাজ বারবার করেন তা বলুন, সহকারী লিখে দেবে',
  armed: (count) => `${count}টি বাছাই করা`,
  waiting: 'আপনার সিদ্ধান্তের অপেক্ষায়',
  save: 'স্কিল সেভ করুন',
  discard: 'বাদ দিন',
  saveFailed: 'স্কিল সেভ করা যায়নি',
  discardFailed: 'স্কিল বাদ দেওয়া যায়নি',
  review: 'দেখে নিন',
  notInUse: 'এখনও চালু নয় — সেভ না করা পর্যন্ত সহকারী এটি ব্যবহার করতে পারবে না।',
  // Tells the user that the named skill keeps its present behaviour until this edit is saved.
  revises: (name) => `এটি ${name} বদলাবে। এটি সেভ না করা পর্যন্ত সেটি আগের মতোই চলবে।`,
  draftBadge: 'খসড়া',
  editBadge: 'পরিবর্তন',
  back: 'ফিরে যান',
} satisfies Translation<typeof getComposerSkillsCopy>;
