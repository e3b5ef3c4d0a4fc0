/*
 * Supplies Indonesian labels for the image settings: aspect ratio, resolution, quality and the
 * text for generation disabled by company policy.
 */
import type { Translation } from '@/i18n/copy';
import type { getImageGenerationSettingsCopy } from '@/media/settings/imageSettings.copy';

/**
 * The nested groups keep equal keys apart: standard occurs under aspect and size, high under size
 * and qualityLevel, so each can be reworded on its own.
 */
export default {
  title: 'Pengaturan gambar',
  close: 'Tutup pengaturan gambar',
  aspectRatio: 'Rasio aspek',
  resolution: 'Resolusi',
  quality: 'Kualitas',
  auto: 'Otomatis',
  generateImage: 'Buat gambar',
  enterpriseDisabled: 'Pembuatan gambar dinonaktifkan oleh kebijakan perusahaan Anda.',
  aspect: {
    square: 'Persegi',
    landscape: 'Lanskap',
    portrait: 'Potret',
    standard: 'Standar',
    photo: 'Foto',
    tallPhoto: 'Foto tegak',
    instagram: 'Instagram',
    print: 'Cetak',
    ultrawide: 'Sangat lebar',
    wide: 'Lebar',
  },
  size: { standard: 'Standar', high: 'Tinggi', ultra: 'Ultra' },
  qualityLevel: { low: 'Rendah', medium: 'Sedang', high: 'Tinggi' },
} satisfies Translation<typeof getImageGenerationSettingsCopy>;
