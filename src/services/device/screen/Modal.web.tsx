import { type ComponentProps, useEffect, useRef } from 'react';
import { Modal as PageModal } from 'react-native';

/** The app and its open windows. They stand beside each other in the page, each above those before it. */
const layers = new Set([document.getElementById('root')]);

function shutOffCovered() {
  const shown = [...document.body.children].filter((layer) => layers.has(layer as HTMLElement));
  for (const layer of shown) layer.toggleAttribute('inert', layer !== shown.at(-1));
}

/**
 * What lies below it is out of reach, as below a `Portal`: a browser would go on undoing in the fields there, and copy
 * and print their screens with the window.
 */
export function Modal(props: ComponentProps<typeof PageModal>) {
  const { visible = true } = props;
  const content = useRef<HTMLElement>(null);
  useEffect(() => {
    const layer = visible && content.current?.closest<HTMLElement>('body > *');
    if (!layer) return;
    layers.add(layer);
    shutOffCovered();
    // Once it begins to leave, what lies below can be used.
    return () => {
      layers.delete(layer);
      shutOffCovered();
    };
  }, [visible]);
  return <PageModal {...props} {...({ ref: content } as object)} />;
}
