import type { Translation } from '@/i18n/copy';
import type { getImageGenerationSettingsCopy } from '@/media/settings/imageSettings.copy';

export default {
  title: 'Tetapan imej',
  close: 'Tutup tetapan imej',
  aspectRatio: 'Nisbah aspek',
  resolution: 'Resolusi',
  quality: 'Kualiti',
  auto: 'Auto',
  generateImage: 'Jana imej',
  enterpriseDisabled: 'Penjanaan imej dimatikan oleh dasar perusahaan anda.',
  aspect: {
    square: 'Segi empat sama',
    landscape: 'Landskap',
    portrait: 'Potret',
    standard: 'Standard',
    photo: 'Foto',
    tallPhoto: 'Foto tinggi',
    instagram: 'Instagram',
    print: 'Cetakan',
    ultrawide: 'Ultra lebar',
    wide: 'Lebar',
  },
  size: { standard: 'Standard', high: 'Tinggi', ultra: 'Ultra' },
  qualityLevel: { low: 'Rendah', medium: 'Sederhana', high: 'Tinggi' },
} satisfies Translation<typeof getImageGenerationSettingsCopy>;
