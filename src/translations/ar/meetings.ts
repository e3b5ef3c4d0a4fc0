/*
 * Holds the Arabic labels shared across the meetings views, including the search prompt, and the
 * empty-list message.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingsCopy } from '@/meetings/meetings.copy';

export default {
  common: {
    meetings: 'الاجتماعات',
    newMeeting: 'اجتماع جديد',
    searchMeetings: 'ابحث في الاجتماعات…',
    all: 'الكل',
    renameMeeting: 'إعادة تسمية الاجتماع',
  },
  list: { noMeetingsYet: 'لا توجد اجتماعات بعد' },
} satisfies Translation<typeof getMeetingsCopy>;
