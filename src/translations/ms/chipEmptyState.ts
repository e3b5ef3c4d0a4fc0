import type { getChipEmptyStateCopy } from '@/chat/home/chipEmptyState.copy';
import type { Translation } from '@/i18n/copy';

export default {
  word: { upcoming: 'Akan datang', inProgress: 'Sedang berjalan', join: 'Sertai' },
  noun: { sources: 'sumber' },
  label: { nextMeeting: 'mesyuarat anda yang seterusnya' },
  action: {
    prepFor: (title) => `Bersedia untuk ${title}`.trim(),
    resume: (title) => `Sambung “${title}”`,
    browse: (noun) => `Layari ${noun}`,
  },
  prompt: {
    prepareMeeting: (title, when) =>
      `Bantu saya bersedia untuk mesyuarat “${title}” yang akan datang${when && ` pada ${when}`}. Semak agenda dan peserta, kemudian berikan isi perbincangan utama, soalan yang bernas dan perkara yang perlu saya sediakan.`,
  },
} satisfies Translation<typeof getChipEmptyStateCopy>;
