/*
 * Maps English meeting phrases to Indonesian, from uploading a recording or adding a notetaker to
 * reading the transcript and handling action items. Values such as a name, limit or time have
 * numbered {{p0}} and {{p1}} tokens as their places, which are plain text in this object and must
 * stay intact in the translation.
 */
import type { Translation } from '@/i18n/copy';
import type { meetingTexts } from '@/meetings/meetingTexts.copy';

/**
 * The singular and plural participant keys are separate English phrases, so both are listed
 * although both become “{{p0}} peserta”. The double spaces around “·” in the upload key are part
 * of its name. In the translation of “{{p0}} action: {{p1}}”, a comma follows the first token so
 * that it reads apart from “tindak lanjut”.
 */
export default {
  'Room {{p0}}': 'Ruang {{p0}}',
  'Meeting {{p0}}': 'Rapat {{p0}}',
  'Transcript – {{p0}}': 'Transkrip – {{p0}}',
  'M4A, MP3, WAV or AAC  ·  up to {{p0}}': 'M4A, MP3, WAV, atau AAC  ·  hingga {{p0}}',
  "You can close this — the upload keeps going and the meeting appears in Meetings when it's ready.":
    'Anda boleh menutup ini; unggahan tetap berjalan dan rapat muncul di Rapat setelah siap.',
  'Enter a Zoom, Google Meet or Microsoft Teams meeting link.':
    'Masukkan tautan rapat Zoom, Google Meet, atau Microsoft Teams.',
  "Couldn't add the notetaker. Please try again.": 'Gagal menambahkan pencatat. Silakan coba lagi.',
  "Couldn't remove the notetaker. Please try again.": 'Gagal mengeluarkan pencatat. Silakan coba lagi.',
  'No speech was detected in this recording.': 'Tidak ada ucapan yang terdeteksi dalam rekaman ini.',
  'Auto-record is off for this organization': 'Rekam otomatis nonaktif untuk organisasi ini',
  '{{p0}} participant': '{{p0}} peserta',
  '{{p0}} participants': '{{p0}} peserta',
  "Couldn't rename the meeting. Please try again.": 'Gagal mengganti nama rapat. Silakan coba lagi.',
  'Chat: {{p0}}': 'Obrolan: {{p0}}',
  'Show more': 'Selengkapnya',
  'Show less': 'Lebih sedikit',
  'View all {{p0}}': 'Lihat semua {{p0}}',
  '{{p0}} action: {{p1}}': '{{p0}}, tindak lanjut: {{p1}}',
  Completed: 'Selesai',
  Incomplete: 'Belum selesai',
  'Due {{p0}}': 'Tenggat {{p0}}',
  'Jump to transcript at {{p0}}': 'Lompat ke transkrip pada {{p0}}',
  Transcript: 'Transkrip',
  'Evidence ·': 'Bukti ·',
  'Failed to update the action item.': 'Gagal memperbarui tindak lanjut.',
  All: 'Semua',
  'All speakers': 'Semua pembicara',
  Unknown: 'Tidak diketahui',
  'Filter by speaker, currently {{p0}}': 'Filter menurut pembicara, sekarang {{p0}}',
  'No lines match this search.': 'Tidak ada baris yang cocok dengan pencarian ini.',
  'Clear filters': 'Hapus filter',
  'Tap a speaker name to rename or identify them.':
    'Ketuk nama pembicara untuk mengganti nama atau mengenalinya.',
} satisfies Translation<typeof meetingTexts>;
