/*
 * Japanese explanations for why an image can't be inserted into a canvas; the 20 MB limit is
 * written directly into the text.
 */
import type { getCanvasImageUploadCopy } from '@/canvas/copy/canvasImageUpload.copy';
import type { Translation } from '@/i18n/copy';

export default {
  photoAccessNeeded: '写真へのアクセスが必要です',
  photoAccessDescription: '画像を挿入するには、設定で写真へのアクセスを許可してください。',
  signInRequired: 'ログインが必要です',
  signInDescription: '画像を挿入するにはログインしてください。',
  imageTooLarge: '画像が大きすぎます',
  imageTooLargeDescription: 'キャンバスの画像は20 MB未満にしてください。',
} satisfies Translation<typeof getCanvasImageUploadCopy>;
