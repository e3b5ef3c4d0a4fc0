/*
 * Spanish alerts for inserting images into a canvas: photo permission, missing sign-in and
 * oversized files.
 */
import type { getCanvasImageUploadCopy } from '@/canvas/copy/canvasImageUpload.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The 20 MB limit is plain text, so it has to be edited by hand if the enforced limit changes.
 */
export default {
  photoAccessNeeded: 'Se necesita acceso a las fotos',
  photoAccessDescription: 'Activa el acceso a Fotos en Ajustes para insertar imágenes.',
  signInRequired: 'Debes iniciar sesión',
  signInDescription: 'Inicia sesión antes de insertar imágenes.',
  imageTooLarge: 'Imagen demasiado grande',
  imageTooLargeDescription: 'Las imágenes del lienzo deben ocupar menos de 20 MB.',
} satisfies Translation<typeof getCanvasImageUploadCopy>;
