/*
 * Provides Malay labels and failure messages for audio playback and saving, checked directly
 * against MediaControlsCopy.
 */
import type { MediaControlsCopy } from '@/media/mediaControls.copy';

export default {
  music: 'Muzik',
  play: 'Mainkan audio',
  pause: 'Jeda audio',
  replay: 'Main semula',
  seek: 'Anjak kedudukan',
  download: 'Muat turun',
  normalRate: 'Biasa',
  // Inserts the rate as given and adds the multiplication sign itself: 1.5 gives "Kelajuan main
  // balik, kini 1.5×".
  playbackSpeed: (rate) => `Kelajuan main balik, kini ${rate}×`,
  savedToMusic: 'Disimpan ke folder Muzik anda.',
  saveUnavailable: 'Penyimpanan tidak tersedia pada peranti ini.',
  downloadFailed: 'Muat turun audio gagal.',
  speedFailed: 'Tidak dapat menukar kelajuan main balik.',
} satisfies MediaControlsCopy;
