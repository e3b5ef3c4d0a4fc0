/*
 * Bengali wording for video and audio controls, service health alerts and the required app update.
 */
import type { Translation } from '@/i18n/copy';
import type { getMediaSystemCopy } from '@/media/mediaSystem.copy';

/**
 * {count} and {message} are literal markers in ordinary strings, in single braces, and must
 * survive translation unchanged so that a replacement can find them. The "টি" after {count}
 * attaches to the number.
 */
export default {
  video: {
    pause: 'ভিডিও থামান',
    play: 'ভিডিও চালান',
    unmute: 'ভিডিওর শব্দ চালু করুন',
    mute: 'ভিডিওর শব্দ বন্ধ করুন',
  },
  audio: {
    failedToLoad: 'অডিও লোড হয়নি',
    response: 'অডিও উত্তর',
  },
  serviceHealth: {
    featuresAffected: '{count}টি ফিচারে সমস্যা',
    someFeaturesMayHaveIssues: 'কিছু ফিচারে সমস্যা হতে পারে',
    down: '{count}টি বন্ধ',
    degraded: '{count}টি ধীর',
    more: 'আরও',
    less: 'কম',
    unavailable: 'বন্ধ আছে',
    slower: 'ধীরে চলছে',
    dismissAlert: 'সতর্কতা সরান',
    alertLabel: 'পরিষেবার অবস্থা নিয়ে সতর্কতা: {message}',
  },
  update: {
    required: 'আপডেট দরকার',
    description: 'Marrowtide-এর নতুন সংস্করণ এসেছে। চালিয়ে যেতে অ্যাপটি আপডেট করুন।',
    updateApp: 'অ্যাপ আপডেট করুন',
  },
} satisfies Translation<typeof getMediaSystemCopy>;
