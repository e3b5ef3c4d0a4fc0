/*
 * Translates media loading failures and retry labels into Hindi, keyed by English text.
 */
import type { Translation } from '@/i18n/copy';
import type { mediaTexts } from '@/media/mediaTexts.copy';

/**
 * The expired-link text drops the term "signed" and says that retrying makes a new link, while
 * keeping the reassurance that the file is still stored.
 */
export default {
  'Cover art': 'कवर',
  'Image didn’t load': 'इमेज लोड नहीं हुई',
  'Video didn’t load': 'वीडियो लोड नहीं हुआ',
  'The signed link may have expired. Retrying re-signs it — the file itself is still on the server.':
    'हो सकता है कि लिंक की अवधि खत्म हो गई हो। फिर कोशिश करने पर नया लिंक बन जाता है — फ़ाइल सर्वर पर सुरक्षित है।',
  Retry: 'फिर कोशिश करें',
  'Retry loading image': 'इमेज फिर से लोड करें',
  'Retry loading video': 'वीडियो फिर से लोड करें',
} satisfies Translation<typeof mediaTexts>;
