/*
 * Provides Malay labels for a video settings panel, from duration and resolution to the generate
 * button.
 */
import type { Translation } from '@/i18n/copy';
import type { getVideoSettingsCopy } from '@/media/settings/videoSettings.copy';

export default {
  title: 'Tetapan video',
  close: 'Tutup tetapan video',
  duration: 'Tempoh',
  // Malay nouns keep one form after a number, so 1 and 8 need no separate branch: "1 saat", "8
  // saat".
  seconds: (count) => `${count} saat`,
  resolution: 'Resolusi',
  fullHd: 'HD Penuh',
  nativeTier: 'Tahap asli',
  ultraHd: 'Ultra HD',
  aspectRatio: 'Nisbah aspek',
  generateAudio: 'Jana audio',
  includeAudio: 'Sertakan audio dalam video',
  // The time is inserted unchanged, so it must arrive already formatted.
  estimatedTime: (time) => `Anggaran masa penjanaan: ${time}`,
  generate: 'Jana video',
  disabledByPolicy: 'Penjanaan video dimatikan oleh dasar perusahaan anda.',
} satisfies Translation<typeof getVideoSettingsCopy>;
