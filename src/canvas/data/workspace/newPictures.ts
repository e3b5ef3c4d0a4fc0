import { createStore } from '@/services/createStore';
import { onUserChange } from '@/services/session/userChange';
import { type CanvasWorkspace, changeTabs } from './canvasWorkspace';

/**
 * The URLs of pasted pictures, by their temporary names. Until a picture is uploaded, that is a `data:` URL. The
 * document only contains the name, as in "![](pasted:17)", because the bytes would be sent with every change.
 */
export const newPictures = createStore<ReadonlyMap<string, string>>(new Map());
onUserChange(() => newPictures.set(new Map()));

const findUrl = (name: string) => newPictures.snapshot().get(name);

// Matches "![Cat](pasted:17)", also with a title after the name.
const PICTURE_IN_TEXT = /!\[(?:(?!\]\().)*\]\((pasted:[\d-]+)[^)\n]*\)/g;

export const pictureNamesIn = (text: string) =>
  text.includes('](pasted:') ? Array.from(text.matchAll(PICTURE_IN_TEXT), ([, name = '']) => name) : [];

const insertUrls = (text: string) =>
  text.replace(PICTURE_IN_TEXT, (written, name: string) => {
    const url = findUrl(name);
    return !url || url.startsWith('data:') ? written : written.replace(name, url);
  });

/** Replaces the names of uploaded pictures by their URLs. */
export const insertPictureUrls = (text: string) => (text.includes('](pasted:') ? insertUrls(text) : text);

/** Prepares a text for leaving the app, with the bytes of pictures that aren't uploaded yet. */
export const withPictureBytes = (text: string) =>
  text.replace(PICTURE_IN_TEXT, (written, name: string) => written.replace(name, findUrl(name) ?? name));

export const withPictureUrls = (workspace: CanvasWorkspace) =>
  changeTabs(workspace, (tab) => {
    const code = insertPictureUrls(tab.code);
    return code === tab.code ? tab : { ...tab, code };
  });
