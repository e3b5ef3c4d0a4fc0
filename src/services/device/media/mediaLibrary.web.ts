import { saveToDisk } from '../files/downloads.web';
import type { SaveToLibrary } from './mediaLibrary.types';

/** Offline, the tab would only show the browser's error page. */
export const canSaveInTab = () => navigator.onLine;

export const saveImage: SaveToLibrary = async (file) => {
  saveToDisk(file);
  return 'downloaded';
};

export const saveSound = saveImage;
