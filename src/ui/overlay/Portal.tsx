import {
  createContext,
  type PropsWithChildren,
  type ReactNode,
  useContext,
  useId,
  useLayoutEffect,
  useState,
} from 'react';
import { StyleSheet, View } from 'react-native';
import { createStore, type Store, useStore } from '@/services/createStore';
import { rememberFocus } from '@/services/device/input/rememberFocus';
import { IsScreenOnTop, modalLayerCount } from './layers';
import { ScreenOnTop } from './ScreenOnTop';

/** The content of one `Portal`. While its screen is covered, it is hidden but keeps its state. */
type Slot = { id: string; isModal: boolean; isShown: boolean; content: Store<ReactNode> };

const SlotsContext = createContext<Store<Slot[]> | null>(null);

/** For everything below a modal layer: pointers, the keyboard and screen readers can't reach it. */
const INERT = { 'aria-hidden': true, inert: true };

/**
 * Shows the content of each `Portal` inside it, above everything else. A route that iOS shows in a modal needs its own
 * host, because the modal covers that of the app.
 */
export function PortalHost({ children }: PropsWithChildren) {
  const [slots] = useState(() => createStore<Slot[]>([]));
  const openSlots = useStore(slots);
  const topModal = openSlots.findLastIndex((slot) => slot.isModal);

  return (
    <SlotsContext value={slots}>
      {/* If this view were `collapsable`, phones would mount the whole app again when it becomes inert. */}
      <View collapsable={false} style={styles.app} {...(topModal >= 0 && INERT)}>
        {children}
      </View>
      {openSlots.map((slot, index) => (
        <View
          key={slot.id}
          collapsable={false}
          style={[styles.slot, !slot.isShown && styles.hidden]}
          {...(index < topModal && INERT)}
        >
          <ScreenOnTop value={slot.isShown}>
            <SlotContent content={slot.content} />
          </ScreenOnTop>
        </View>
      ))}
    </SlotsContext>
  );
}

const SlotContent = ({ content }: { content: Store<ReactNode> }) => useStore(content);

type PortalProps = PropsWithChildren<{
  /** Makes everything below inert. */
  modal?: boolean;
}>;

/** Shows its children in the nearest `PortalHost`. */
export function Portal({ modal = false, children }: PortalProps) {
  const slots = useContext(SlotsContext);
  if (!slots) throw new Error('A Portal requires a PortalHost');

  const id = useId();
  const isShown = useContext(IsScreenOnTop);
  const [content] = useState(() => createStore<ReactNode>(null));
  useLayoutEffect(() => content.set(children), [content, children]);

  useLayoutEffect(() => {
    const isModal = modal && isShown;
    const returnFocus = isModal ? rememberFocus() : undefined;
    slots.set((open) => [...open, { id, isModal, isShown, content }]);
    if (isModal) modalLayerCount.set((count) => count + 1);
    return () => {
      slots.set((open) => open.filter((slot) => slot.id !== id));
      if (isModal) modalLayerCount.set((count) => count - 1);
      returnFocus?.();
    };
  }, [slots, id, modal, isShown, content]);

  return null;
}

const styles = StyleSheet.create({
  app: { flex: 1 },
  hidden: { display: 'none' },
  slot: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' },
});
