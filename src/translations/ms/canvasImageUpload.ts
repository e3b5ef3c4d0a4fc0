import type { getCanvasImageUploadCopy } from '@/canvas/copy/canvasImageUpload.copy';
import type { Translation } from '@/i18n/copy';

export default {
  photoAccessNeeded: 'Akses foto diperlukan',
  photoAccessDescription: 'Benarkan akses Foto dalam Tetapan untuk menyisipkan imej.',
  signInRequired: 'Log masuk diperlukan',
  signInDescription: 'Sila log masuk sebelum menyisipkan imej.',
  imageTooLarge: 'Imej terlalu besar',
  imageTooLargeDescription: 'Imej kanvas mestilah lebih kecil daripada 20 MB.',
} satisfies Translation<typeof getCanvasImageUploadCopy>;
