/*
 * Pairs short titles with explanations for problems met while adding a picture to a canvas. The 20
 * MB limit is literal text, so a changed limit needs this sentence edited too.
 */
import type { getCanvasImageUploadCopy } from '@/canvas/copy/canvasImageUpload.copy';
import type { Translation } from '@/i18n/copy';

export default {
  photoAccessNeeded: 'ছবির অনুমতি দরকার',
  photoAccessDescription: 'ছবি যোগ করতে সেটিংসে গিয়ে ছবির অনুমতি দিন।',
  signInRequired: 'সাইন ইন করা দরকার',
  signInDescription: 'ছবি যোগ করার আগে সাইন ইন করুন।',
  imageTooLarge: 'ছবিটি অনেক বড়',
  imageTooLargeDescription: 'ক্যানভাসের ছবি 20 MB-এর চেয়ে ছোট হতে হবে।',
  imageNotUploaded: 'ছবিটি আপলোড হয়নি',
} satisfies Translation<typeof getCanvasImageUploadCopy>;
