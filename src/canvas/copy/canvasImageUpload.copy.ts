/*
 * Holds the texts for when an image can't be inserted. The 20 MB is only wording here and must
 * agree with the check that enforces it.
 */
import { defineCopy } from '@/i18n/copy';

export const getCanvasImageUploadCopy = defineCopy('canvasImageUpload', {
  photoAccessNeeded: 'Photo access needed',
  photoAccessDescription: 'Enable Photos access in Settings to insert images.',
  signInRequired: 'Sign in required',
  signInDescription: 'Please sign in before inserting images.',
  imageTooLarge: 'Image too large',
  imageTooLargeDescription: 'Canvas images must be smaller than 20 MB.',
  imageNotUploaded: 'Image not uploaded',
});
