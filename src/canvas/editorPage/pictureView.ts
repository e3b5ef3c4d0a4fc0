import type { Node } from '@tiptap/pm/model';
import type { NodeView } from '@tiptap/pm/view';

/** A picture, shown from where the app finds it. The document keeps the address that it was written with. */
export function pictureView(
  { attrs: { src, alt, title } }: Node,
  findPicture: (link: string) => Promise<string | null>,
  copy: { imageNotUploaded: string },
): NodeView {
  const dom = Object.assign(document.createElement('img'), { alt: alt ?? '', title: title ?? '' });
  const show = (address: string | null) => {
    if (address) dom.src = address;
    // Without these words nobody would see that there is a picture to remove.
    if (address?.startsWith('pasted:')) dom.alt = copy.imageNotUploaded;
  };
  // A picture whose bytes stand in the text is shown at once.
  if (/^data:/.test(src)) show(src);
  else findPicture(src ?? '').then(show);
  return { dom };
}
