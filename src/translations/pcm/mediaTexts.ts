/*
 * Pairs English media-loading messages with Pidgin ones, including the explanation for an expired
 * signed link.
 */
import type { Translation } from '@/i18n/copy';
import type { mediaTexts } from '@/media/mediaTexts.copy';

/**
 * Several keys contain the curly apostrophe ’ rather than the straight one; swapping it produces a
 * different key and the existing entry is no longer found.
 */
export default {
  'Cover art': 'Cover picture',
  'Image didn’t load': 'The picture no load',
  'Video didn’t load': 'The video no load',
  'The signed link may have expired. Retrying re-signs it — the file itself is still on the server.':
    'The signed link fit don expire. If you try again, e go sign am afresh — the file still dey the server.',
  Retry: 'Try again',
  'Retry loading image': 'Try load the picture again',
  'Retry loading video': 'Try load the video again',
} satisfies Translation<typeof mediaTexts>;
