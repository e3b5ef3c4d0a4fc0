import { saveToDisk } from '../files/downloads.web';
import type { SaveToLibrary } from './mediaLibrary.types';

export const hasMediaLibrary = false;

export const saveImage: SaveToLibrary = async (file) => {
  saveToDisk(file);
  return 'downloaded';
};

export const saveSound = saveImage;
