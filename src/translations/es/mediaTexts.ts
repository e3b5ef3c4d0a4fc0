/*
 * Maps English texts for cover art and media that failed to load to Spanish, keyed by the English
 * wording.
 */
import type { Translation } from '@/i18n/copy';
import type { mediaTexts } from '@/media/mediaTexts.copy';

/**
 * The "didn’t" keys use a curly apostrophe; typing a straight one would create a different key.
 * The same applies to the em dash in the signed-link message.
 */
export default {
  'Cover art': 'Portada',
  'Image didn’t load': 'La imagen no se cargó',
  'Video didn’t load': 'El vídeo no se cargó',
  'The signed link may have expired. Retrying re-signs it — the file itself is still on the server.':
    'Puede que el enlace firmado haya caducado. Al reintentar se firma de nuevo; el archivo sigue en el servidor.',
  Retry: 'Reintentar',
  'Retry loading image': 'Volver a cargar la imagen',
  'Retry loading video': 'Volver a cargar el vídeo',
} satisfies Translation<typeof mediaTexts>;
