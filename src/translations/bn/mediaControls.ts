/*
 * Bengali labels for audio playback and download, with separate messages for unavailable saving
 * and a failed download.
 */
import type { Translation } from '@/i18n/copy';
import type { getMediaControlsCopy } from '@/media/mediaControls.copy';

export default {
  music: 'সংগীত',
  play: 'অডিও চালান',
  pause: 'অডিও থামান',
  replay: 'শুরু থেকে চালান',
  seek: 'সামনে-পেছনে সরান',
  download: 'ডাউনলোড করুন',
  normalRate: 'স্বাভাবিক',
  // A rate of 1.5 reads "চলার গতি, এখন 1.5×".
  playbackSpeed: (rate) => `চলার গতি, এখন ${rate}×`,
  savedToMusic: 'আপনার সংগীত ফোল্ডারে সেভ হয়েছে।',
  saveUnavailable: 'এই ডিভাইসে সেভ করা যায় না।',
  downloadFailed: 'অডিও ডাউনলোড করা যায়নি।',
  speedFailed: 'চলার গতি বদলানো যায়নি।',
} satisfies Translation<typeof getMediaControlsCopy>;
