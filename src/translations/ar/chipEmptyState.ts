/*
 * Builds the Arabic suggestions for an empty chat from fixed words and the titles passed in.
 */
import type { getChipEmptyStateCopy } from '@/chat/home/chipEmptyState.copy';
import type { Translation } from '@/i18n/copy';

export default {
  word: { upcoming: 'قادم', inProgress: 'جارٍ الآن', join: 'انضمام' },
  noun: { sources: 'المصادر' },
  label: { nextMeeting: 'اجتماعك القادم' },
  action: {
    // With an empty title, `trim` removes the space after the colon and leaves “التحضير:”.
    prepFor: (title) => `التحضير: ${title}`.trim(),
    resume: (title) => `استئناف «${title}»`,
    browse: (noun) => `استعراض ${noun}`,
  },
  prompt: {
    // If `when` is empty, “في” is dropped along with it, and the full stop directly follows the
    // quoted title.
    prepareMeeting: (title, when) =>
      `ساعدني في التحضير لاجتماعي القادم «${title}»${when ? ` في ${when}` : ''}. راجع جدول الأعمال والحضور، ثم أعطني أهم نقاط النقاش وأسئلة ذكية وما ينبغي أن أحضّره.`,
  },
} satisfies Translation<typeof getChipEmptyStateCopy>;
