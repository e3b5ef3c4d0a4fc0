import type { Editor } from '@tiptap/core';
import { toBase64 } from '@/services/device/files/browserFiles';

/** The text has a name for each until the app knows its address: `send` gives that the bytes. */
export function pastedPictures(send: (name: string, bytes: Promise<string>) => void) {
  async function read(picture: Blob | string) {
    const blob = typeof picture === 'string' ? await (await fetch(picture)).blob() : picture;
    return `data:${blob.type};base64,${await toBase64(blob)}`;
  }

  function nameFor(picture: Blob | string) {
    const name = `pasted:${crypto.getRandomValues(new Uint32Array(3)).join('-')}`;
    // What can't be read is never uploaded, and the text says so.
    send(
      name,
      read(picture).catch(() => ''),
    );
    return name;
  }

  return {
    nameFor,
    /** WebKit pastes an address that ends with the page. A `data:` address may be an icon's, no longer than a link. */
    nameIn: (html: string) =>
      html.replace(
        /( src=")(blob:[^"]+|data:image\/[^"]{1000,})/g,
        (_, start, address) => start + nameFor(address),
      ),
  };
}

export function placePicture({ state: { doc, tr }, view }: Editor, name: string, address: string) {
  doc.descendants(({ attrs }, at) => {
    if (attrs.src === name) tr.setNodeAttribute(at, 'src', address);
  });
  // The app's text has it already: a report would take back what is being typed beside this editor.
  view.dispatch(tr.setMeta('addToHistory', false).setMeta('preventUpdate', true));
}
