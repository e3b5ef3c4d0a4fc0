/*
 * Brazilian Portuguese texts for cover art and for images or videos that fail to load, keyed by
 * the English text.
 */
import type { Translation } from '@/i18n/copy';
import type { mediaTexts } from '@/media/mediaTexts.copy';

/**
 * Some keys contain a curly apostrophe; typing a straight one creates a different property name.
 */
export default {
  'Cover art': 'Capa',
  'Image didn’t load': 'A imagem não carregou',
  'Video didn’t load': 'O vídeo não carregou',
  'The signed link may have expired. Retrying re-signs it — the file itself is still on the server.':
    'O link assinado pode ter expirado. Ao tentar de novo, ele é assinado outra vez; o arquivo continua no servidor.',
  Retry: 'Tentar de novo',
  'Retry loading image': 'Carregar a imagem de novo',
  'Retry loading video': 'Carregar o vídeo de novo',
} satisfies Translation<typeof mediaTexts>;
