/*
 * Nigerian Pidgin titles and descriptions for what can stop a canvas picture upload: photo access,
 * sign-in or size.
 */
import type { getCanvasImageUploadCopy } from '@/canvas/copy/canvasImageUpload.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The 20 MB figure is plain text and does not follow a limit set elsewhere.
 */
export default {
  photoAccessNeeded: 'We need access to photos',
  photoAccessDescription: 'On Photos access for Settings make you fit put pictures.',
  signInRequired: 'You need sign in',
  signInDescription: 'Abeg sign in before you put pictures.',
  imageTooLarge: 'Picture too big',
  imageTooLargeDescription: 'Canvas pictures no suppose reach 20 MB.',
} satisfies Translation<typeof getCanvasImageUploadCopy>;
