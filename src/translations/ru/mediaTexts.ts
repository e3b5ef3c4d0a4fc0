/*
 * Translates captions and load failures for images and video, keyed by the English text, including
 * the explanation that a retry signs an expired link again.
 */
import type { Translation } from '@/i18n/copy';
import type { mediaTexts } from '@/media/mediaTexts.copy';

/**
 * The keys with “didn’t” use the typographic apostrophe; typing a straight one would create a
 * different key.
 */
export default {
  'Cover art': 'Обложка',
  'Image didn’t load': 'Изображение не загрузилось',
  'Video didn’t load': 'Видео не загрузилось',
  'The signed link may have expired. Retrying re-signs it — the file itself is still on the server.':
    'Возможно, срок подписанной ссылки истёк. При повторе она будет подписана заново — сам файл по-прежнему на сервере.',
  Retry: 'Повторить',
  'Retry loading image': 'Загрузить изображение снова',
  'Retry loading video': 'Загрузить видео снова',
} satisfies Translation<typeof mediaTexts>;
