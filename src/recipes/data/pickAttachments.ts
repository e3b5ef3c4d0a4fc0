/*
 * Lets the user pick photos or documents and turns both into the same attachment shape, with a
 * fresh id and defaults for what the picker leaves out. The results aren't cut to
 * `MAX_ATTACHMENTS` here, so callers have to count.
 */
import { randomSuffix } from '@/attachments/data/attachmentTray';
import { currentCopy } from '@/i18n/copy';
import { pickDocuments, pickPhotos } from '@/services/device/files/pickers';
import { getRecipeDetailCopy } from '../recipeDetail.copy';
import type { RecipeFileAttachment } from './recipeRuntime';

/** The limit for one variable of a recipe. */
export const MAX_ATTACHMENTS = 10;

/** The composer recognises a recipe's file by this prefix (`isRecipeFile`). */
const newId = (kind: string, index: number) => `recipe-${kind}-${Date.now()}-${index}-${randomSuffix()}`;

const defaultName = (kind: 'image' | 'file') =>
  `${currentCopy(getRecipeDetailCopy).text(`variable.${kind}`)}-${Date.now()}`;

/** Browsers may return more images than `limit`. */
export async function pickImages(limit: number): Promise<RecipeFileAttachment[]> {
  const photos = await pickPhotos({ limit, quality: 0.8, asksPermission: false });
  if (photos === 'refused') throw new Error('The photos are not allowed');
  return photos.map(({ uri, name, mimeType, size }, index) => ({
    id: newId('image', index),
    type: 'image',
    uri,
    name: name || uri.split('/').at(-1) || `${defaultName('image')}.jpg`,
    mimeType: mimeType || 'image/jpeg',
    size,
  }));
}

export async function pickFiles(): Promise<RecipeFileAttachment[]> {
  const documents = await pickDocuments({ types: ['image/*', 'application/pdf'], multiple: true });
  // An image chosen as a document still becomes an `image`. Without a MIME type it counts as a
  // `document` of unspecified binary data.
  return documents.map(({ uri, name, mimeType, size }, index) => ({
    id: newId('file', index),
    type: mimeType?.startsWith('image/') ? 'image' : 'document',
    uri,
    name: name || defaultName('file'),
    mimeType: mimeType || 'application/octet-stream',
    size,
  }));
}
