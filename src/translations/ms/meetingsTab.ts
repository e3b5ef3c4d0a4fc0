/*
 * Supplies Malay text for the upcoming and past meeting lists, including deletion, transcription
 * retries, calendar connection and empty states. The two confirmation questions are functions
 * because they name the meeting concerned.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingsTabCopy } from '@/meetings/list/meetingsTab.copy';

export default {
  upcoming: 'Akan datang',
  past: 'Lepas',
  failedToLoad: 'Gagal memuatkan mesyuarat.',
  deleteMeeting: 'Padam mesyuarat',
  // Places the title inside curly quotes, so it should arrive without its own; "Bajet" gives "Anda
  // pasti mahu memadam “Bajet”?".
  deleteMeetingDescription: (title) => `Anda pasti mahu memadam “${title}”?`,
  cancel: 'Batal',
  delete: 'Padam',
  error: 'Ralat',
  failedToDelete: 'Gagal memadam mesyuarat.',
  retryTranscription: 'Cuba transkripsi lagi?',
  // Asks about transcribing again rather than repeating the recording, and quotes the title in the
  // same way as the deletion question.
  retryTranscriptionDescription: (title) => `Cuba transkripsi lagi untuk “${title}”?`,
  retry: 'Cuba lagi',
  retryStarted: 'Percubaan semula bermula',
  retryFailed: 'Percubaan semula gagal',
  failedToRetry: 'Gagal mencuba semula transkripsi.',
  noUpcomingMeetings: 'Tiada mesyuarat akan datang',
  upcomingDescription: 'Acara kalendar anda yang akan datang dipaparkan di sini.',
  connectCalendar: 'Sambungkan kalendar',
  disconnectedCalendarDescription:
    'Pautkan Google Calendar untuk melihat mesyuarat akan datang dan merakamnya secara automatik.',
  noMatchingMeetings: 'Tiada mesyuarat yang sepadan',
  adjustSearch: 'Cuba ubah carian atau penapis anda.',
  creationDisabled: 'Penciptaan mesyuarat dimatikan oleh dasar perusahaan anda.',
} satisfies Translation<typeof getMeetingsTabCopy>;
