/*
 * Maps the English text of meeting recording to Malay, from microphone permission through pausing
 * and saving to recordings that could not be finished. Whole English sentences serve as keys, with
 * {{p0}} marking a title, count or start time. Some entries are only parts of a sentence and make
 * sense next to a value.
 */
import type { Translation } from '@/i18n/copy';
import type { recordingTexts } from '@/meetings/recording/recordingTexts.copy';

/**
 * "Records up to" and "minutes, then stops and saves on its own." are two halves of one sentence
 * around a number; with 60 between them, the Malay reads "Merakam sehingga 60 minit, kemudian
 * berhenti…". Keep that order when rewording either half. The paused message tells the user to tap
 * "Sambung", which is the value of Resume, so the two must change together. In the
 * unfinished-recording messages, {{p0}} is a quoted title in the singular form but a count in the
 * plural one.
 */
export default {
  'Microphone Permission': 'Kebenaran mikrofon',
  'Microphone access is required to record audio.': 'Akses mikrofon diperlukan untuk merakam audio.',
  'Open Settings': 'Buka Tetapan',
  'Recording kept on this device': 'Rakaman disimpan pada peranti ini',
  '“{{p0}}” couldn’t finish saving because its meeting no longer exists. The audio is still here and nothing further will be retried.':
    '“{{p0}}” tidak selesai disimpan kerana mesyuaratnya tidak wujud lagi. Audio masih ada di sini dan tiada percubaan lanjut akan dibuat.',
  '{{p0}} recordings couldn’t finish saving because their meetings no longer exist. The audio is still here and nothing further will be retried.':
    '{{p0}} rakaman tidak selesai disimpan kerana mesyuaratnya tidak wujud lagi. Audio masih ada di sini dan tiada percubaan lanjut akan dibuat.',
  'Summary ready · tap to open': 'Ringkasan sedia · ketik untuk membuka',
  'Device microphone': 'Mikrofon peranti',
  'Your level appears here once recording starts':
    'Aras suara anda dipaparkan di sini apabila rakaman bermula',
  'Records up to': 'Merakam sehingga',
  'minutes, then stops and saves on its own.': 'minit, kemudian berhenti dan disimpan secara automatik.',
  'WHEN YOU STOP': 'APABILA ANDA BERHENTI',
  'A transcript with every speaker separated': 'Transkrip dengan setiap penutur diasingkan',
  'A summary and the action items people agreed to': 'Ringkasan dan item tindakan yang dipersetujui',
  'Saved straight to Meetings — nothing to file': 'Disimpan terus ke Mesyuarat — tidak perlu difailkan',
  'In Expo Go, leaving the app stops the recording. What was captured until then stays saved.':
    'Dalam Expo Go, meninggalkan aplikasi akan menghentikan rakaman. Apa yang telah dirakam kekal tersimpan.',
  'Saved on this phone as you go. In Expo Go, recording stops when you leave the app; whatever was captured stays.':
    'Disimpan pada telefon ini sambil merakam. Dalam Expo Go, rakaman berhenti apabila anda meninggalkan aplikasi; apa yang telah dirakam dikekalkan.',
  Saving: 'Menyimpan',
  Paused: 'Dijeda',
  Recording: 'Merakam',
  'Started {{p0}}': 'Bermula {{p0}}',
  'left of your': 'lagi daripada',
  Pause: 'Jeda',
  Resume: 'Sambung',
  'Pause recording': 'Jeda rakaman',
  'Resume recording': 'Sambung rakaman',
  'Reopens the microphone and continues this meeting.':
    'Membuka semula mikrofon dan meneruskan mesyuarat ini.',
  'Closes and saves the current segment. Time paused is not counted.':
    'Menutup dan menyimpan segmen semasa. Masa jeda tidak dikira.',
  'Saving final segments…': 'Menyimpan segmen terakhir…',
  'Stop & save': 'Henti & simpan',
  'Paused — everything up to this point is already saved and uploading. Nothing is being recorded until you tap Resume.':
    'Dijeda — semuanya setakat ini sudah disimpan dan sedang dimuat naik. Tiada apa-apa dirakam sehingga anda mengetik Sambung.',
} satisfies Translation<typeof recordingTexts>;
