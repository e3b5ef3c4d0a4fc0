/*
 * French alerts for inserting images into a canvas. The 20 Mo limit is written into the text, so
 * it must be updated by hand if the limit changes.
 */
import type { getCanvasImageUploadCopy } from '@/canvas/copy/canvasImageUpload.copy';
import type { Translation } from '@/i18n/copy';

export default {
  photoAccessNeeded: 'Accès aux photos requis',
  photoAccessDescription: 'Autorisez l’accès aux photos dans les paramètres pour insérer des images.',
  signInRequired: 'Connexion requise',
  signInDescription: 'Connectez-vous avant d’insérer des images.',
  imageTooLarge: 'Image trop volumineuse',
  imageTooLargeDescription: 'Les images du canevas doivent faire moins de 20 Mo.',
} satisfies Translation<typeof getCanvasImageUploadCopy>;
