/*
 * Bengali text for generated images and videos, mainly for when they fail to load.
 */
import type hindi from '@/translations/hi/texts/media';

/**
 * The expired-link message tells the user that the file itself is still on the server and that
 * retrying makes a new link. Keep both points, or a failed load may read as lost work.
 */
const texts: Record<keyof typeof hindi, string> = {
  'Generated image — open fullscreen': 'AI দিয়ে তৈরি ছবি — ফুল স্ক্রিনে খুলুন',
  'Cover art': 'কভারের ছবি',
  'Image didn’t load': 'ছবিটি লোড হয়নি',
  'Video didn’t load': 'ভিডিওটি লোড হয়নি',
  'The signed link may have expired. Retrying re-signs it — the file itself is still on the server.':
    'লিংকটির মেয়াদ হয়তো শেষ হয়ে গেছে। আবার চেষ্টা করলে নতুন লিংক তৈরি হবে — ফাইলটি সার্ভারেই আছে।',
  Retry: 'আবার চেষ্টা করুন',
  'Retry loading image': 'ছবি আবার লোড করুন',
  'Retry loading video': 'ভিডিও আবার লোড করুন',
};

export default texts;
