/*
 * Explains in Russian why an image cannot be inserted into the canvas.
 */
import type { getCanvasImageUploadCopy } from '@/canvas/copy/canvasImageUpload.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The 20 MB limit is literal text, so it must be edited by hand if the enforced limit changes.
 */
export default {
  photoAccessNeeded: 'Нужен доступ к фото',
  photoAccessDescription: 'Чтобы вставлять изображения, разрешите доступ к фото в настройках.',
  signInRequired: 'Требуется вход',
  signInDescription: 'Войдите, чтобы вставлять изображения.',
  imageTooLarge: 'Изображение слишком большое',
  imageTooLargeDescription: 'Изображения на холсте должны быть меньше 20 МБ.',
} satisfies Translation<typeof getCanvasImageUploadCopy>;
