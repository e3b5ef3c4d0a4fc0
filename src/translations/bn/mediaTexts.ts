/*
 * Bengali labels and errors for images and videos that did not load. The expired-link text tells
 * the user that the file still exists and that retrying makes a new link.
 */
import type { Translation } from '@/i18n/copy';
import type { mediaTexts } from '@/media/mediaTexts.copy';

export default {
  'Cover art': 'কভারের ছবি',
  'Image didn’t load': 'ছবিটি লোড হয়নি',
  'Video didn’t load': 'ভিডিওটি লোড হয়নি',
  'The signed link may have expired. Retrying re-signs it — the file itself is still on the server.':
    'লিংকটির মেয়াদ হয়তো শেষ হয়ে গেছে। আবার চেষ্টা করলে নতুন লিংক তৈরি হবে — ফাইলটি সার্ভারেই আছে।',
  Retry: 'আবার চেষ্টা করুন',
  'Retry loading image': 'ছবি আবার লোড করুন',
  'Retry loading video': 'ভিডিও আবার লোড করুন',
} satisfies Translation<typeof mediaTexts>;
