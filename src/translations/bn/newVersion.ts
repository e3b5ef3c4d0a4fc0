/*
 * Bengali text for the prompt that asks the user to reload the page for a new version, or to put
 * it off.
 */
import type { Translation } from '@/i18n/copy';
import type { getNewVersionCopy } from '@/i18n/newVersion.copy';

export default {
  title: 'নতুন সংস্করণ এসেছে',
  description: 'চালিয়ে যেতে পেজটি আবার লোড করুন।',
  reload: 'আবার লোড করুন',
  later: 'এখন নয়',
} satisfies Translation<typeof getNewVersionCopy>;
