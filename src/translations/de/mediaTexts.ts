/*
 * Maps English texts about cover art and failed media loading to German. Some keys contain a
 * typographic apostrophe (’) and a long dash, so typing a plain ' in their place produces a
 * different key.
 */
import type { Translation } from '@/i18n/copy';
import type { mediaTexts } from '@/media/mediaTexts.copy';

export default {
  'Cover art': 'Cover',
  'Image didn’t load': 'Das Bild wurde nicht geladen',
  'Video didn’t load': 'Das Video wurde nicht geladen',
  'The signed link may have expired. Retrying re-signs it — the file itself is still on the server.':
    'Der signierte Link ist vielleicht abgelaufen. Ein neuer Versuch signiert ihn neu – die Datei selbst liegt weiter auf dem Server.',
  Retry: 'Wiederholen',
  'Retry loading image': 'Bild erneut laden',
  'Retry loading video': 'Video erneut laden',
} satisfies Translation<typeof mediaTexts>;
