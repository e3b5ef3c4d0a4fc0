/*
 * Holds Simplified Chinese prompts for inserting a canvas image: photo permission, sign-in and
 * size. The 20 MB limit is fixed text.
 */
import type { getCanvasImageUploadCopy } from '@/canvas/copy/canvasImageUpload.copy';
import type { Translation } from '@/i18n/copy';

export default {
  photoAccessNeeded: '需要照片权限',
  photoAccessDescription: '请在设置中开启照片权限以插入图片。',
  signInRequired: '需要登录',
  signInDescription: '请先登录再插入图片。',
  imageTooLarge: '图片过大',
  imageTooLargeDescription: '画布图片必须小于 20 MB。',
} satisfies Translation<typeof getCanvasImageUploadCopy>;
