/*
 * Brazilian Portuguese titles and explanations for what can stop an image from being inserted into
 * the canvas.
 */
import type { getCanvasImageUploadCopy } from '@/canvas/copy/canvasImageUpload.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The 20 MB limit is written into the sentence, so it has to be edited by hand if the limit
 * changes.
 */
export default {
  photoAccessNeeded: 'É preciso acesso às fotos',
  photoAccessDescription: 'Ative o acesso às Fotos nas Configurações para inserir imagens.',
  signInRequired: 'É preciso entrar',
  signInDescription: 'Entre antes de inserir imagens.',
  imageTooLarge: 'Imagem grande demais',
  imageTooLargeDescription: 'As imagens do quadro devem ter menos de 20 MB.',
} satisfies Translation<typeof getCanvasImageUploadCopy>;
