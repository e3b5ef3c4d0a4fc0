/*
 * Maps English phrases for media that failed to load to Indonesian, including the explanation of
 * expired signed links.
 */
import type { Translation } from '@/i18n/copy';
import type { mediaTexts } from '@/media/mediaTexts.copy';

/**
 * The “didn’t load” keys use the curly apostrophe; typed with a straight one, each would be
 * another key.
 */
export default {
  'Cover art': 'Sampul',
  'Image didn’t load': 'Gambar tidak termuat',
  'Video didn’t load': 'Video tidak termuat',
  'The signed link may have expired. Retrying re-signs it — the file itself is still on the server.':
    'Tautan bertanda tangan mungkin kedaluwarsa. Mencoba lagi akan memperbaruinya; berkasnya masih ada di server.',
  Retry: 'Coba lagi',
  'Retry loading image': 'Muat ulang gambar',
  'Retry loading video': 'Muat ulang video',
} satisfies Translation<typeof mediaTexts>;
