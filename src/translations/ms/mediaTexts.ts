/*
 * Maps English image and video loading messages, with their retry labels, to Malay.
 */
import type { Translation } from '@/i18n/copy';
import type { mediaTexts } from '@/media/mediaTexts.copy';

/**
 * The apostrophe in "didn’t" is the curly character; typing a straight one would create a
 * different key.
 */
export default {
  'Cover art': 'Gambar kulit',
  'Image didn’t load': 'Imej tidak dimuatkan',
  'Video didn’t load': 'Video tidak dimuatkan',
  'The signed link may have expired. Retrying re-signs it — the file itself is still on the server.':
    'Pautan bertandatangan mungkin telah tamat tempoh. Cuba lagi untuk memperbaharuinya — fail masih ada pada pelayan.',
  Retry: 'Cuba lagi',
  'Retry loading image': 'Cuba muatkan imej lagi',
  'Retry loading video': 'Cuba muatkan video lagi',
} satisfies Translation<typeof mediaTexts>;
