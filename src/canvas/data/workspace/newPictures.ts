import { createStore } from '@/services/createStore';
import { onUserChange } from '@/services/session/userChange';
import { type CanvasWorkspace, changeTabs } from './canvasWorkspace';

/** Its bytes while it is being stored, then its address: null if its user has let it go. */
type NewPicture = { bytes: string } | { address: string | null };

/**
 * Pictures that were pasted into documents since the app has started. Until one has an address, the text holds a name in
 * its place, as in "![](pasted:17)": its bytes would go out again with every key.
 */
export const newPictures = createStore<ReadonlyMap<string, NewPicture>>(new Map());
onUserChange(() => newPictures.set(new Map()));

let storing: Promise<unknown> = Promise.resolve();
export const untilPicturesAreStored = () => storing;

/** Gives the address as well. */
export async function addNewPicture(
  name: string,
  bytes: string,
  store: (bytes: string) => Promise<string | null>,
) {
  const note = (picture: NewPicture) => newPictures.set((others) => new Map(others).set(name, picture));
  note({ bytes });
  const address = store(bytes);
  storing = Promise.allSettled([storing, address]);
  note({ address: await address });
  return address;
}

/** Where a picture can be seen whose name stands in a text. */
export function findNewPicture(name: string) {
  const picture = newPictures.snapshot().get(name);
  return picture && ('bytes' in picture ? picture.bytes : picture.address);
}

const IN_TEXT = /!\[(?:(?!\]\().)*\]\((pasted:[\d-]+)[^)\n]*\)/g;

const place = (text: string) =>
  text.replace(IN_TEXT, (written, name: string) => {
    const picture = newPictures.snapshot().get(name);
    if (!picture || 'bytes' in picture) return written;
    return picture.address ? written.replace(name, picture.address) : '';
  });

/** The text with the addresses that its new pictures have by now, and without those that were let go. */
export const placePictures = (text: string) => (text.includes('](pasted:') ? place(text) : text);

/** For a text that leaves the app: what is still being stored goes along with its bytes. */
export const withPictureBytes = (text: string) =>
  text.replace(IN_TEXT, (written, name: string) => written.replace(name, findNewPicture(name) ?? name));

export const withPlacedPictures = (workspace: CanvasWorkspace) =>
  changeTabs(workspace, (tab) => {
    const code = placePictures(tab.code);
    return code === tab.code ? tab : { ...tab, code };
  });
