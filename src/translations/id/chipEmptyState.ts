/*
 * Supplies Indonesian wording for the chat's empty-state suggestions: short words, action labels
 * and a full prompt for preparing a meeting.
 */
import type { getChipEmptyStateCopy } from '@/chat/home/chipEmptyState.copy';
import type { Translation } from '@/i18n/copy';

export default {
  word: { upcoming: 'Mendatang', inProgress: 'Berlangsung', join: 'Gabung' },
  noun: { sources: 'sumber' },
  label: { nextMeeting: 'rapat Anda berikutnya' },
  action: {
    prepFor: (title) => `Berikutnya: ${title}`,
    resume: (title) => `Lanjutkan “${title}”`,
    browse: (noun) => `Jelajahi ${noun}`,
  },
  prompt: {
    // An empty when drops the time phrase, since “&&” then yields the empty string; “Senin” adds “
    // pada Senin” after the title. Undefined would be printed as text, so pass an empty string
    // when no time is known.
    prepareMeeting: (title, when) =>
      `Bantu saya mempersiapkan rapat “${title}”${when && ` pada ${when}`}. Tinjau agenda dan pesertanya, lalu berikan pokok pembicaraan, pertanyaan yang tajam, dan hal yang perlu saya siapkan.`,
  },
} satisfies Translation<typeof getChipEmptyStateCopy>;
