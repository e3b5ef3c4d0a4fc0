import { createStore } from '@/services/createStore';
import { onUserChange } from '@/services/session/userChange';
import { type CanvasWorkspace, changeTabs } from './canvasWorkspace';

/**
 * The URLs of pasted pictures, by their temporary names. A document first contains such a name, as in "![](pasted:17)",
 * because the bytes would be sent again with every change. Until the picture is uploaded, its URL here is a `data:` URL
 * with the bytes.
 */
export const newPictures = createStore<ReadonlyMap<string, string>>(new Map());
onUserChange(() => newPictures.set(new Map()));

const find = (name: string) => newPictures.snapshot().get(name);

const IN_TEXT = /!\[(?:(?!\]\().)*\]\((pasted:[\d-]+)[^)\n]*\)/g;

export const pictureNamesIn = (text: string) =>
  text.includes('](pasted:') ? Array.from(text.matchAll(IN_TEXT), ([, name = '']) => name) : [];

const insertUrls = (text: string) =>
  text.replace(IN_TEXT, (written, name: string) => {
    const address = find(name);
    return !address || address.startsWith('data:') ? written : written.replace(name, address);
  });

/** Replaces the names of pictures that have been uploaded by their URLs. */
export const insertPictureUrls = (text: string) => (text.includes('](pasted:') ? insertUrls(text) : text);

/** Prepares a text for leaving the app: pictures that aren't uploaded yet are embedded with their bytes. */
export const withPictureBytes = (text: string) =>
  text.replace(IN_TEXT, (written, name: string) => written.replace(name, find(name) ?? name));

export const withPictureUrls = (workspace: CanvasWorkspace) =>
  changeTabs(workspace, (tab) => {
    const code = insertPictureUrls(tab.code);
    return code === tab.code ? tab : { ...tab, code };
  });
