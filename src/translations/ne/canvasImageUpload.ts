/*
 * Provides Nepali messages for photo permission, sign-in and size problems when adding canvas
 * images. The 20 MB limit is literal text, so it does not follow a changed limit by itself.
 */
import type { getCanvasImageUploadCopy } from '@/canvas/copy/canvasImageUpload.copy';
import type { Translation } from '@/i18n/copy';

export default {
  photoAccessNeeded: 'फोटोको अनुमति चाहिन्छ',
  photoAccessDescription: 'तस्बिर राख्न सेटिङमा गएर फोटोको अनुमति दिनुहोस्।',
  signInRequired: 'साइन इन आवश्यक छ',
  signInDescription: 'तस्बिर राख्नुअघि साइन इन गर्नुहोस्।',
  imageTooLarge: 'तस्बिर धेरै ठूलो छ',
  imageTooLargeDescription: 'क्यानभासका तस्बिर 20 MB भन्दा साना हुनुपर्छ।',
  imageNotUploaded: 'तस्बिर अपलोड भएको छैन',
} satisfies Translation<typeof getCanvasImageUploadCopy>;
