/*
 * Groups the shared Urdu meeting labels under common, apart from the empty list text under list.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingsCopy } from '@/meetings/meetings.copy';

export default {
  common: {
    meetings: 'میٹنگز',
    newMeeting: 'نئی میٹنگ',
    searchMeetings: 'میٹنگز تلاش کریں…',
    all: 'سب',
    renameMeeting: 'میٹنگ کا نام بدلیں',
  },
  list: { noMeetingsYet: 'ابھی کوئی میٹنگ نہیں' },
} satisfies Translation<typeof getMeetingsCopy>;
