/*
 * Maps English meeting messages to Malay, covering uploads, the notetaker, participants, action
 * items and transcript filtering. The English sentence is the key, and numbered tokens mark where
 * names, counts or times go. Nothing here fills those tokens; the values only carry them through.
 */
import type { Translation } from '@/i18n/copy';
import type { meetingTexts } from '@/meetings/meetingTexts.copy';

/**
 * Singular and plural participant keys share the value "{{p0}} peserta", since Malay nouns don't
 * change after a number; both keys are still needed because the English differs. A token may move
 * within a sentence but must keep its number: in the action label, {{p0}} goes from the front to
 * after "Tindakan", while {{p1}} still follows the colon.
 */
export default {
  'Room {{p0}}': 'Bilik {{p0}}',
  'Meeting {{p0}}': 'Mesyuarat {{p0}}',
  'Transcript – {{p0}}': 'Transkrip – {{p0}}',
  'M4A, MP3, WAV or AAC  ·  up to {{p0}}': 'M4A, MP3, WAV atau AAC  ·  sehingga {{p0}}',
  "You can close this — the upload keeps going and the meeting appears in Meetings when it's ready.":
    'Anda boleh menutup ini — muat naik diteruskan dan mesyuarat akan muncul dalam Mesyuarat apabila sedia.',
  'Enter a Zoom, Google Meet or Microsoft Teams meeting link.':
    'Masukkan pautan mesyuarat Zoom, Google Meet atau Microsoft Teams.',
  "Couldn't add the notetaker. Please try again.": 'Tidak dapat menambah pencatat. Sila cuba lagi.',
  "Couldn't remove the notetaker. Please try again.": 'Tidak dapat mengeluarkan pencatat. Sila cuba lagi.',
  'No speech was detected in this recording.': 'Tiada pertuturan dikesan dalam rakaman ini.',
  'Auto-record is off for this organization': 'Rakaman automatik dimatikan untuk organisasi ini',
  '{{p0}} participant': '{{p0}} peserta',
  '{{p0}} participants': '{{p0}} peserta',
  "Couldn't rename the meeting. Please try again.": 'Tidak dapat menamakan semula mesyuarat. Sila cuba lagi.',
  'Chat: {{p0}}': 'Sembang: {{p0}}',
  'Show more': 'Tunjuk lagi',
  'Show less': 'Tunjuk sedikit',
  'View all {{p0}}': 'Lihat kesemua {{p0}}',
  '{{p0}} action: {{p1}}': 'Tindakan {{p0}}: {{p1}}',
  Completed: 'Selesai',
  Incomplete: 'Belum selesai',
  'Due {{p0}}': 'Tarikh akhir {{p0}}',
  'Jump to transcript at {{p0}}': 'Lompat ke transkrip pada {{p0}}',
  Transcript: 'Transkrip',
  'Evidence ·': 'Bukti ·',
  'Failed to update the action item.': 'Gagal mengemas kini item tindakan.',
  All: 'Semua',
  'All speakers': 'Semua penutur',
  Unknown: 'Tidak diketahui',
  'Filter by speaker, currently {{p0}}': 'Tapis mengikut penutur, kini {{p0}}',
  'No lines match this search.': 'Tiada baris sepadan dengan carian ini.',
  'Clear filters': 'Kosongkan penapis',
  'Tap a speaker name to rename or identify them.':
    'Ketik nama penutur untuk menamakan semula atau mengenal pastinya.',
} satisfies Translation<typeof meetingTexts>;
