/*
 * Urdu text for adding images to a canvas: photo access, sign-in and size. The 20 MB limit is
 * written into the string, so it must be edited by hand if the limit changes.
 */
import type { getCanvasImageUploadCopy } from '@/canvas/copy/canvasImageUpload.copy';
import type { Translation } from '@/i18n/copy';

export default {
  photoAccessNeeded: 'تصاویر تک رسائی درکار ہے',
  photoAccessDescription: 'تصاویر شامل کرنے کے لیے ترتیبات میں تصاویر تک رسائی دیں۔',
  signInRequired: 'سائن ان ضروری ہے',
  signInDescription: 'تصاویر شامل کرنے سے پہلے سائن ان کریں۔',
  imageTooLarge: 'تصویر بہت بڑی ہے',
  imageTooLargeDescription: 'کینوس کی تصاویر 20 MB سے چھوٹی ہونی چاہئیں۔',
} satisfies Translation<typeof getCanvasImageUploadCopy>;
