/*
 * Translates media loading failures and retry labels into Japanese, keyed by the English text.
 */
import type { Translation } from '@/i18n/copy';
import type { mediaTexts } from '@/media/mediaTexts.copy';

/**
 * The apostrophe in didn’t is the curly character; a straight one would be a different key. The
 * expired-link text also reassures the user that the file still exists.
 */
export default {
  'Cover art': 'カバーアート',
  'Image didn’t load': '画像を読み込めませんでした',
  'Video didn’t load': '動画を読み込めませんでした',
  'The signed link may have expired. Retrying re-signs it — the file itself is still on the server.':
    '署名付きリンクの期限が切れた可能性があります。再試行すると再署名されます。ファイル自体はサーバーに残っています。',
  Retry: '再試行',
  'Retry loading image': '画像を再読み込み',
  'Retry loading video': '動画を再読み込み',
} satisfies Translation<typeof mediaTexts>;
