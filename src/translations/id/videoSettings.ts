/*
 * Indonesian labels for choosing a video's duration, resolution, aspect ratio and audio before
 * generating it.
 */
import type { Translation } from '@/i18n/copy';
import type { getVideoSettingsCopy } from '@/media/settings/videoSettings.copy';

export default {
  title: 'Pengaturan video',
  close: 'Tutup pengaturan video',
  duration: 'Durasi',
  // The number is inserted unchanged, so 8 gives '8 detik'.
  seconds: (count) => `${count} detik`,
  resolution: 'Resolusi',
  fullHd: 'Full HD',
  nativeTier: 'Tingkat asli',
  ultraHd: 'Ultra HD',
  aspectRatio: 'Rasio aspek',
  generateAudio: 'Buat audio',
  includeAudio: 'Sertakan audio dalam video',
  // Expects a duration that already includes its unit, since none is added here.
  estimatedTime: (time) => `Perkiraan waktu pembuatan: ${time}`,
  generate: 'Buat video',
  disabledByPolicy: 'Pembuatan video dinonaktifkan oleh kebijakan perusahaan Anda.',
} satisfies Translation<typeof getVideoSettingsCopy>;
