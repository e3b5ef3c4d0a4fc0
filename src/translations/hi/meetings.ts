/*
 * Supplies basic Hindi meeting labels, split into shared wording under `common` and the empty
 * message under `list`.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingsCopy } from '@/meetings/meetings.copy';

export default {
  common: {
    meetings: 'मीटिंग',
    newMeeting: 'नई मीटिंग',
    searchMeetings: 'मीटिंग खोजें…',
    all: 'सभी',
    renameMeeting: 'मीटिंग का नाम बदलें',
  },
  list: {
    noMeetingsYet: 'अभी कोई मीटिंग नहीं',
  },
} satisfies Translation<typeof getMeetingsCopy>;
