/*
 * Passes images to the browser as downloads, and turns sounds down without trying.
 */
import { saveToDisk } from './downloads.web';
import type { SaveImage, SaveSound } from './mediaLibrary.types';

export const saveImage: SaveImage = async (file) => {
  saveToDisk(file);
  return 'downloaded';
};

export const saveSound: SaveSound = async () => false;
