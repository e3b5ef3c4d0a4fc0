import type { Node } from '@tiptap/pm/model';
import type { NodeView } from '@tiptap/pm/view';

/** Shows a picture from the URL that the app finds for it. */
export function pictureView(
  { attrs: { src, alt, title } }: Node,
  findPicture: (link: string) => Promise<string | null>,
  copy: { imageNotUploaded: string },
): NodeView {
  const dom = Object.assign(document.createElement('img'), { alt: alt ?? '', title: title ?? '' });
  const show = (address: string | null) => {
    if (address) dom.src = address;
    // Otherwise the user wouldn't see that there is a picture to remove.
    if (address?.startsWith('pasted:')) dom.alt = copy.imageNotUploaded;
  };
  // A `data:` URL already has the bytes.
  if (/^data:/.test(src)) show(src);
  else findPicture(src ?? '').then(show);
  return { dom };
}
