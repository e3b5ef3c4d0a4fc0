import type { Editor } from '@tiptap/core';
import { toBase64 } from '@/services/device/files/browserFiles';

/**
 * Gives each pasted picture a name such as "pasted:17", and passes its bytes to the app (`send`). Once the app has
 * uploaded them, `setPictureUrl` replaces the name.
 */
export function pastedPictures(send: (name: string, bytes: Promise<string>) => void) {
  async function read(picture: Blob | string) {
    const blob = typeof picture === 'string' ? await (await fetch(picture)).blob() : picture;
    return `data:${blob.type};base64,${await toBase64(blob)}`;
  }

  function nameFor(picture: Blob | string) {
    const name = `pasted:${crypto.getRandomValues(new Uint32Array(3)).join('-')}`;
    // A picture that can't be read has no bytes, and is never uploaded.
    send(
      name,
      read(picture).catch(() => ''),
    );
    return name;
  }

  return {
    nameFor,
    /**
     * Replaces WebKit's `blob:` URLs in pasted HTML by names, because they only work until the page closes, and also
     * long `data:` URLs.
     */
    replaceIn: (html: string) =>
      html.replace(
        /( src=")(blob:[^"]+|data:image\/[^"]{1000,})/g,
        (_, start, address) => start + nameFor(address),
      ),
  };
}

export function setPictureUrl({ state: { doc, tr }, view }: Editor, name: string, url: string) {
  doc.descendants(({ attrs }, at) => {
    if (attrs.src === name) tr.setNodeAttribute(at, 'src', url);
  });
  // The app has already put the URL into its copy of the text. Reporting the change could overwrite what is being typed
  // there.
  view.dispatch(tr.setMeta('addToHistory', false).setMeta('preventUpdate', true));
}
