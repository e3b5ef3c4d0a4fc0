import { type ComponentProps, useEffect, useRef } from 'react';
import { Modal as PageModal } from 'react-native';
import { useBackButton } from './backButton.web';

/** The app and its open windows. They stand beside each other in the page, each above those before it. */
const layers = new Set([document.getElementById('root')]);

function shutOffCovered() {
  const shown = [...document.querySelectorAll<HTMLElement>('body > *')].filter((layer) => layers.has(layer));
  for (const layer of shown) layer.inert = layer !== shown.at(-1);
}

function cover(content: HTMLElement | null) {
  const layer = content?.closest<HTMLElement>('body > *');
  if (!layer) return;
  layers.add(layer);
  shutOffCovered();
  return () => {
    layers.delete(layer);
    shutOffCovered();
  };
}

/**
 * What lies below it is out of reach, as below a `Portal`: a browser would go on undoing in the fields there, and copy
 * and print their screens with the window. Once it begins to leave, they can be used.
 */
export function Modal(props: ComponentProps<typeof PageModal>) {
  const { visible = true, onRequestClose } = props;
  const content = useRef<HTMLElement>(null);
  useEffect(() => (visible ? cover(content.current) : undefined), [visible]);
  // For a phone's own button: the window hears Escape by itself.
  useBackButton(visible && onRequestClose ? () => onRequestClose(null as never) : null);
  return <PageModal {...props} ref={content as never} />;
}
