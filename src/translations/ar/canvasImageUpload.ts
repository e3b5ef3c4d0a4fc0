/*
 * Explains in Arabic why an image can't be inserted into the canvas. The limit of 20 MB is fixed
 * text here and doesn't follow a change of the limit elsewhere.
 */
import type { getCanvasImageUploadCopy } from '@/canvas/copy/canvasImageUpload.copy';
import type { Translation } from '@/i18n/copy';

export default {
  photoAccessNeeded: 'يلزم الوصول إلى الصور',
  photoAccessDescription: 'فعّل الوصول إلى الصور في الإعدادات لإدراج الصور.',
  signInRequired: 'يلزم تسجيل الدخول',
  signInDescription: 'سجّل الدخول قبل إدراج الصور.',
  imageTooLarge: 'الصورة كبيرة جدًا',
  imageTooLargeDescription: 'يجب أن يقل حجم صور لوحة العمل عن 20 ميغابايت.',
} satisfies Translation<typeof getCanvasImageUploadCopy>;
