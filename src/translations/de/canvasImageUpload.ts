/*
 * German notices that explain why an image cannot be inserted into the canvas: no photo access, no
 * sign-in, or too large a file.
 */
import type { getCanvasImageUploadCopy } from '@/canvas/copy/canvasImageUpload.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The 20 MB limit is written into the sentence, so a different limit needs a new text as well.
 */
export default {
  photoAccessNeeded: 'Zugriff auf Fotos nötig',
  photoAccessDescription: 'Erlaube in den Einstellungen den Zugriff auf Fotos, um Bilder einzufügen.',
  signInRequired: 'Anmeldung erforderlich',
  signInDescription: 'Bitte melde dich an, bevor du Bilder einfügst.',
  imageTooLarge: 'Bild zu groß',
  imageTooLargeDescription: 'Bilder im Canvas müssen kleiner als 20 MB sein.',
} satisfies Translation<typeof getCanvasImageUploadCopy>;
