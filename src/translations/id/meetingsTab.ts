/*
 * Supplies Indonesian wording for the meetings tab: upcoming and past lists, deletion,
 * transcription retries, calendar linking and the texts for empty or failed lists.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingsTabCopy } from '@/meetings/list/meetingsTab.copy';

export default {
  upcoming: 'Mendatang',
  past: 'Lampau',
  failedToLoad: 'Gagal memuat rapat.',
  deleteMeeting: 'Hapus rapat',
  // Quotes set the title off from the question; an empty title would leave “” in the text.
  deleteMeetingDescription: (title) => `Yakin ingin menghapus “${title}”?`,
  cancel: 'Batal',
  delete: 'Hapus',
  error: 'Kesalahan',
  failedToDelete: 'Gagal menghapus rapat.',
  retryTranscription: 'Ulangi transkripsi?',
  // Unlike the fixed retryTranscription text, this names the meeting: “Rilis” gives “Ulangi
  // transkripsi “Rilis”?”.
  retryTranscriptionDescription: (title) => `Ulangi transkripsi “${title}”?`,
  retry: 'Coba lagi',
  retryStarted: 'Pengulangan dimulai',
  retryFailed: 'Pengulangan gagal',
  failedToRetry: 'Gagal mengulang transkripsi.',
  noUpcomingMeetings: 'Tidak ada rapat mendatang',
  upcomingDescription: 'Acara kalender Anda yang akan datang muncul di sini.',
  connectCalendar: 'Hubungkan kalender',
  disconnectedCalendarDescription:
    'Tautkan Google Calendar untuk melihat rapat mendatang dan merekamnya otomatis.',
  noMatchingMeetings: 'Tidak ada rapat yang cocok',
  adjustSearch: 'Coba ubah pencarian atau filter Anda.',
  creationDisabled: 'Pembuatan rapat dinonaktifkan oleh kebijakan perusahaan Anda.',
} satisfies Translation<typeof getMeetingsTabCopy>;
