/*
 * Indonesian text for recording a meeting, from the microphone permission prompt through pausing
 * and saving to the finished summary. Each key is the complete English source text, so there are
 * no short identifiers. Variable parts are numbered markers such as `{{p0}}`, whose meaning
 * depends on the sentence they stand in.
 */
import type { Translation } from '@/i18n/copy';
import type { recordingTexts } from '@/meetings/recording/recordingTexts.copy';

/**
 * Curly quotes, long dashes, middle dots and the single-character ellipsis are all part of the
 * keys, so retyping one with a plain character creates a different key. In the two messages about
 * recordings that couldn't finish saving, `{{p0}}` is a quoted title in the first and a number in
 * the second. Some entries are fragments meant to be read around a value: 'Records up to' and
 * 'minutes, then stops and saves on its own.' become 'Merekam hingga' and 'menit, lalu berhenti
 * dan menyimpan sendiri.', so with 60 between them they must still read as one sentence.
 */
export default {
  'Microphone Permission': 'Izin mikrofon',
  'Microphone access is required to record audio.': 'Akses mikrofon diperlukan untuk merekam audio.',
  'Open Settings': 'Buka Pengaturan',
  'Recording kept on this device': 'Rekaman tetap di perangkat ini',
  '“{{p0}}” couldn’t finish saving because its meeting no longer exists. The audio is still here and nothing further will be retried.':
    '“{{p0}}” tidak selesai disimpan karena rapatnya sudah tidak ada. Audionya masih di sini dan tidak akan dicoba lagi.',
  '{{p0}} recordings couldn’t finish saving because their meetings no longer exist. The audio is still here and nothing further will be retried.':
    '{{p0}} rekaman tidak selesai disimpan karena rapatnya sudah tidak ada. Audionya masih di sini dan tidak akan dicoba lagi.',
  'Summary ready · tap to open': 'Ringkasan siap · ketuk untuk membuka',
  'Device microphone': 'Mikrofon perangkat',
  'Your level appears here once recording starts': 'Level suara Anda muncul di sini saat mulai merekam',
  'Records up to': 'Merekam hingga',
  'minutes, then stops and saves on its own.': 'menit, lalu berhenti dan menyimpan sendiri.',
  'WHEN YOU STOP': 'SAAT ANDA BERHENTI',
  'A transcript with every speaker separated': 'Transkrip yang memisahkan tiap pembicara',
  'A summary and the action items people agreed to': 'Ringkasan dan tindak lanjut yang disepakati',
  'Saved straight to Meetings — nothing to file': 'Langsung tersimpan di Rapat, tanpa perlu ditata',
  'In Expo Go, leaving the app stops the recording. What was captured until then stays saved.':
    'Di Expo Go, meninggalkan aplikasi menghentikan rekaman. Yang sudah terekam tetap tersimpan.',
  'Saved on this phone as you go. In Expo Go, recording stops when you leave the app; whatever was captured stays.':
    'Disimpan di ponsel ini sambil merekam. Di Expo Go, rekaman berhenti saat Anda meninggalkan aplikasi; yang sudah terekam tetap ada.',
  Saving: 'Menyimpan',
  Paused: 'Dijeda',
  Recording: 'Merekam',
  'Started {{p0}}': 'Dimulai {{p0}}',
  'left of your': 'tersisa dari',
  Pause: 'Jeda',
  Resume: 'Lanjutkan',
  'Pause recording': 'Jeda rekaman',
  'Resume recording': 'Lanjutkan rekaman',
  'Reopens the microphone and continues this meeting.': 'Membuka mikrofon lagi dan melanjutkan rapat ini.',
  'Closes and saves the current segment. Time paused is not counted.':
    'Menutup dan menyimpan segmen saat ini. Waktu jeda tidak dihitung.',
  'Saving final segments…': 'Menyimpan segmen terakhir…',
  'Stop & save': 'Hentikan & simpan',
  'Paused — everything up to this point is already saved and uploading. Nothing is being recorded until you tap Resume.':
    'Dijeda: semua hingga titik ini sudah tersimpan dan sedang diunggah. Tidak ada yang direkam sampai Anda mengetuk Lanjutkan.',
} satisfies Translation<typeof recordingTexts>;
