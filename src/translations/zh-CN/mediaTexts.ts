/*
 * Maps English messages about images and videos that fail to load to Simplified Chinese.
 */
import type { Translation } from '@/i18n/copy';
import type { mediaTexts } from '@/media/mediaTexts.copy';

/**
 * The keys use the curly apostrophe in "didn’t"; a straight one would be a different key.
 */
export default {
  'Cover art': '封面',
  'Image didn’t load': '图片未能加载',
  'Video didn’t load': '视频未能加载',
  'The signed link may have expired. Retrying re-signs it — the file itself is still on the server.':
    '签名链接可能已过期。重试会重新签名，文件本身仍在服务器上。',
  Retry: '重试',
  'Retry loading image': '重新加载图片',
  'Retry loading video': '重新加载视频',
} satisfies Translation<typeof mediaTexts>;
