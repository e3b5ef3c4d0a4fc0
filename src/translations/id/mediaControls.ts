/*
 * Supplies Indonesian wording for the audio player controls, and for saving and failure messages.
 */
import type { MediaControlsCopy } from '@/media/mediaControls.copy';

export default {
  music: 'Musik',
  play: 'Putar audio',
  pause: 'Jeda audio',
  replay: 'Putar ulang',
  seek: 'Posisi',
  download: 'Unduh',
  normalRate: 'Normal',
  // The rate is inserted as given, so 1.5 reads “Kecepatan putar, sekarang 1.5×”.
  playbackSpeed: (rate) => `Kecepatan putar, sekarang ${rate}×`,
  savedToMusic: 'Disimpan ke folder Musik Anda.',
  saveUnavailable: 'Penyimpanan tidak tersedia di perangkat ini.',
  downloadFailed: 'Audio gagal diunduh.',
  speedFailed: 'Gagal mengubah kecepatan putar.',
} satisfies MediaControlsCopy;
