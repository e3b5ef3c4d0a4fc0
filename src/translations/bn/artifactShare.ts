/*
 * Provides the Bengali text for publishing an asset and choosing who can see it. Each visibility
 * level has a name and a short explanation, and separate messages cover what happens to links that
 * were shared earlier. Failures are worded by the step that failed.
 */
import type { Translation } from '@/i18n/copy';
import type { getArtifactShareCopy } from '@/sharing/artifactShare.copy';

/**
 * The three texts about earlier shares describe different outcomes and are not interchangeable:
 * links that stop opening for others, links that still show the old version, and pages that leave
 * the listing but open by link.
 */
export default {
  title: 'অ্যাসেট শেয়ার করুন',
  close: 'বন্ধ করুন',
  visibility: 'কারা দেখতে পাবেন',
  unlisted: 'তালিকার বাইরে',
  anyoneWithLink: 'যাঁর কাছে লিংক আছে',
  public: 'সর্বজনীন',
  discoverableByEveryone: 'সবাই খুঁজে পাবেন',
  private: 'ব্যক্তিগত',
  onlyYou: 'শুধু আপনি',
  earlierLinksClosed:
    'আপনার আগে শেয়ার করা লিংকগুলো এখন আর অন্য কারও জন্য খুলবে না। এটি বন্ধ করার পর সেগুলো আর চালু করা যাবে না।',
  earlierLinksStay: 'আপনি আগে যে লিংকগুলো শেয়ার করেছিলেন, সেগুলোতে এখনও পুরোনো সংস্করণ দেখা যায়।',
  earlierPagesUnlisted:
    'আপনি আগে যা প্রকাশ করেছিলেন, তা আর তালিকায় দেখা যাবে না। যাঁদের কাছে লিংক আছে, শুধু তাঁরাই তা খুলতে পারবেন।',
  category: 'বিভাগ',
  tags: 'ট্যাগ',
  addTag: 'ট্যাগ যোগ করুন',
  // The tag comes first because the Bengali verb ends the phrase.
  removeTag: (tag) => `${tag} সরান`,
  attachKnowledge: 'আমার নলেজ বেস ও মিটিং যুক্ত করুন',
  // The counting suffix joins the number directly, so 3 gives "3টি প্রসঙ্গ".
  contextCount: (count) => `${count}টি প্রসঙ্গ`,
  meetingCount: (count) => `${count}টি মিটিং`,
  publishAndGetLink: 'প্রকাশ করে লিংক নিন',
  shareLink: 'শেয়ার লিংক',
  siteAddress: 'সাইটের ঠিকানা',
  copyLink: 'লিংক কপি করুন',
  copiedExclamation: 'কপি হয়েছে!',
  share: 'শেয়ার করুন',
  notAuthenticated: 'আপনি সাইন ইন করেননি।',
  publishFailed: 'অ্যাসেট প্রকাশ করা যায়নি। আবার চেষ্টা করুন।',
  networkError: 'নেটওয়ার্কে সমস্যা',
  updateVisibilityFailed: 'কারা দেখতে পাবেন তা বদলানো যায়নি।',
  updateCategoryFailed: 'বিভাগ বদলানো যায়নি।',
  updateFailed: 'অ্যাসেট আপডেট করা যায়নি',
} satisfies Translation<typeof getArtifactShareCopy>;
