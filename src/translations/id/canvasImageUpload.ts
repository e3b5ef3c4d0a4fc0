/*
 * Gives Indonesian text for inserting an image into the canvas when photo access, sign-in or image
 * size prevents it.
 */
import type { getCanvasImageUploadCopy } from '@/canvas/copy/canvasImageUpload.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The 20 MB limit is plain text and does not follow any setting.
 */
export default {
  photoAccessNeeded: 'Perlu akses foto',
  photoAccessDescription: 'Aktifkan akses Foto di Pengaturan untuk menyisipkan gambar.',
  signInRequired: 'Perlu masuk',
  signInDescription: 'Silakan masuk sebelum menyisipkan gambar.',
  imageTooLarge: 'Gambar terlalu besar',
  imageTooLargeDescription: 'Gambar kanvas harus kurang dari 20 MB.',
} satisfies Translation<typeof getCanvasImageUploadCopy>;
