import { createStore } from '@/services/createStore';
import { onUserChange } from '@/services/session/userChange';
import { type CanvasWorkspace, changeTabs } from './canvasWorkspace';

/**
 * Where pictures can be seen that were pasted into documents: a `data:` address with their bytes, until the service has
 * them. Until then the text holds a name in its place, as in "![](pasted:17)": its bytes would go out again with every key.
 */
export const newPictures = createStore<ReadonlyMap<string, string>>(new Map());
onUserChange(() => newPictures.set(new Map()));

const find = (name: string) => newPictures.snapshot().get(name);

const IN_TEXT = /!\[(?:(?!\]\().)*\]\((pasted:[\d-]+)[^)\n]*\)/g;

export const picturesIn = (text: string) =>
  text.includes('](pasted:') ? Array.from(text.matchAll(IN_TEXT), ([, name = '']) => name) : [];

const place = (text: string) =>
  text.replace(IN_TEXT, (written, name: string) => {
    const address = find(name);
    return !address || address.startsWith('data:') ? written : written.replace(name, address);
  });

/** The text with the addresses that its new pictures have by now. */
export const placePictures = (text: string) => (text.includes('](pasted:') ? place(text) : text);

/** For a text that leaves the app: what is still being stored goes along with its bytes. */
export const withPictureBytes = (text: string) =>
  text.replace(IN_TEXT, (written, name: string) => written.replace(name, find(name) ?? name));

export const withPlacedPictures = (workspace: CanvasWorkspace) =>
  changeTabs(workspace, (tab) => {
    const code = placePictures(tab.code);
    return code === tab.code ? tab : { ...tab, code };
  });
