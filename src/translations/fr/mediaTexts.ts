/*
 * French texts for cover art and for images or videos that fail to load, including the retry
 * labels.
 */
import type { Translation } from '@/i18n/copy';
import type { mediaTexts } from '@/media/mediaTexts.copy';

/**
 * The apostrophe in 'Image didn’t load' is the curly one; typing a straight one would create a
 * different key.
 */
export default {
  'Cover art': 'Pochette',
  'Image didn’t load': 'L’image ne s’est pas chargée',
  'Video didn’t load': 'La vidéo ne s’est pas chargée',
  'The signed link may have expired. Retrying re-signs it — the file itself is still on the server.':
    'Le lien signé a peut-être expiré. Un nouvel essai le signera à nouveau ; le fichier est toujours sur le serveur.',
  Retry: 'Réessayer',
  'Retry loading image': 'Recharger l’image',
  'Retry loading video': 'Recharger la vidéo',
} satisfies Translation<typeof mediaTexts>;
