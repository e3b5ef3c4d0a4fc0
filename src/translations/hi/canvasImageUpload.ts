/*
 * Hindi titles and descriptions for problems met when adding an image to a canvas. The 20 MB limit
 * is written into the sentence, so a changed limit needs a manual edit here.
 */
import type { getCanvasImageUploadCopy } from '@/canvas/copy/canvasImageUpload.copy';
import type { Translation } from '@/i18n/copy';

export default {
  photoAccessNeeded: 'फ़ोटो की अनुमति चाहिए',
  photoAccessDescription: 'इमेज जोड़ने के लिए सेटिंग में फ़ोटो की अनुमति दें।',
  signInRequired: 'साइन इन ज़रूरी है',
  signInDescription: 'इमेज जोड़ने से पहले साइन इन करें।',
  imageTooLarge: 'इमेज बहुत बड़ी है',
  imageTooLargeDescription: 'कैनवास की इमेज 20 MB से छोटी होनी चाहिए।',
  imageNotUploaded: 'इमेज अपलोड नहीं हुई',
} satisfies Translation<typeof getCanvasImageUploadCopy>;
