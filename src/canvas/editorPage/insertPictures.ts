import type { Editor } from '@tiptap/core';
import { toBase64 } from '@/services/device/files/browserFiles';

/** New pictures stand in the text with their bytes, which give way to an address once `store` has found one. */
export async function insertPictures(
  editor: Editor,
  files: File[],
  store: (bytes: string) => Promise<string | null>,
) {
  for (const file of files) {
    const bytes = `data:${file.type};base64,${await toBase64(file)}`;
    editor.commands.setImage({ src: bytes, alt: '' });
    store(bytes).then((address) => {
      const { doc, tr } = editor.state;
      doc.descendants(({ attrs }, at) => {
        if (address && attrs.src === bytes) tr.setNodeAttribute(at, 'src', address);
      });
      editor.view.dispatch(tr.setMeta('addToHistory', false));
    });
  }
}
