import { type ComponentProps, useEffect, useRef } from 'react';
import { Modal as PageModal } from 'react-native';
import { useBackButton } from './backButton.web';

/** The app's root element and its open modals. Each one covers those before it in the page. */
const layers = new Set([document.getElementById('root')]);

function makeCoveredInert() {
  const shown = [...document.querySelectorAll<HTMLElement>('body > *')].filter((layer) => layers.has(layer));
  for (const layer of shown) layer.inert = layer !== shown.at(-1);
}

function addLayer(content: HTMLElement | null) {
  const layer = content?.closest<HTMLElement>('body > *');
  if (!layer) return;
  layers.add(layer);
  makeCoveredInert();
  return () => {
    layers.delete(layer);
    makeCoveredInert();
  };
}

/**
 * While the modal is open, everything below it is inert. Otherwise, browsers could still undo changes in the fields
 * there, and would copy and print the screens below.
 */
export function Modal(props: ComponentProps<typeof PageModal>) {
  const { visible = true, onRequestClose } = props;
  const content = useRef<HTMLElement>(null);
  useEffect(() => (visible ? addLayer(content.current) : undefined), [visible]);
  // This is for the browser's back button. The modal handles Escape by itself.
  useBackButton(visible && onRequestClose ? () => onRequestClose(null as never) : null);
  return <PageModal {...props} ref={content as never} />;
}
