import {
  type ComponentProps,
  createContext,
  type PropsWithChildren,
  use,
  useEffect,
  useLayoutEffect,
  useState,
} from 'react';
import { createStore, type Store, useStore } from '@/services/createStore';
import { rememberFocus } from '@/services/device/input/rememberFocus';
import { Modal } from '@/services/device/screen/Modal';
import { CLOSING_MS, systemWindows } from '@/services/device/screen/systemWindows';
import { showsOneWindowAtATime } from '@/services/device/screen/windowTurns';
import { fieldBeingEdited, isBetweenTexts } from '../controls/typing';
import { IsAboveCallBar, IsScreenOnTop, modalLayerCount, openedWindowCount, WindowLayers } from './layers';
import { SurfaceBoundary } from './SurfaceBoundary';

// Modals are called windows in names. iOS can't open two at the same time, so they wait for each other:
// wanted → in the queue → first in the queue → open → closing → out of the queue

/** One opening of a modal, from the moment it is wanted until it has disappeared. */
type Opening = { isRendered: boolean };

/** The modals above the app, or above the surrounding modal. */
const Queue = createContext<Store<Opening[]>>(createStore<Opening[]>([]));

/** Returns true once a modal is wanted and the way is free, and then for as long as it is wanted. */
function useTurn(isWanted: boolean, isFree: boolean) {
  const [hasTurn, setHasTurn] = useState(false);
  const isOpen = isWanted && (hasTurn || isFree);
  if (isOpen !== hasTurn) setHasTurn(isOpen);
  return isOpen;
}

const useNoSystemWindow = () => useStore(systemWindows, (count) => count === 0);

/**
 * For a modal that opens without a press. Returns true once its screen is on top and no other modal is open. With
 * `isUnexpected`, it also waits until no drawer, form or alert is open and the user isn't typing. If it has waited for
 * that, it doesn't open as soon as the text is sent, because it would take the first words of the next one.
 */
export function useWaitForOtherModals(isWanted: boolean, { isUnexpected = false } = {}) {
  const hasNoWindow = useStore(use(Queue), (queue) => queue.length === 0);
  const hasLayer = useStore(modalLayerCount, (count) => count > 0);
  const isWriting = useStore(fieldBeingEdited, (field) => field !== null);
  const isNextTextLikely = useStore(isBetweenTexts);
  const [hasWaited, setHasWaited] = useState(false);
  const waits = isWanted && (isWriting || hasWaited);
  if (waits !== hasWaited) setHasWaited(waits);
  const isTyping = isWriting || (hasWaited && isNextTextLikely);
  const isFree = useNoSystemWindow() && hasNoWindow && use(IsScreenOnTop);
  return useTurn(isWanted, isFree && !(isUnexpected && (isTyping || hasLayer)));
}

type AppWindowProps = ComponentProps<typeof Modal> & {
  visible: boolean;
  /** Called when the user closes the modal with the back button, with Escape in browsers, or with a swipe on iOS. */
  onRequestClose: () => void;
};

/** The basis of all modals except `TopWindow`. A modal that opens above it must be among its children. */
export function AppWindow({ visible, onRequestClose, children, ...modal }: AppWindowProps) {
  const isWanted = use(IsScreenOnTop) && visible;
  const queue = use(Queue);
  const [currentOpening] = useState(() => createStore<Opening | null>(null));
  const [isUnmounted] = useState(() => createStore(false));
  // Only subscribes to the queue: `currentOpening` is always set before it changes.
  const isFirst = useStore(queue, ([first]) => first !== undefined && first === currentOpening.snapshot());
  const hasTurn = useTurn(isWanted, useNoSystemWindow() && isFirst);
  // Functions that close the layers within the modal, such as a drawer. The back button closes the newest first.
  const [layers] = useState<(() => void)[]>(() => []);
  const goBack = () => (layers.at(-1) ?? onRequestClose)();

  useLayoutEffect(() => () => isUnmounted.set(true), [isUnmounted]);
  useLayoutEffect(() => {
    if (!isWanted) return;
    const opening: Opening = { isRendered: false };
    currentOpening.set(opening);
    queue.set((all) => [...all, opening]);
    return () => {
      currentOpening.set(null);
      // Once the modal is rendered, `OpeningReporter` removes the opening instead.
      if (!opening.isRendered) removeFromQueue(queue, opening);
    };
  }, [isWanted, queue, currentOpening]);

  return (
    <Modal {...modal} visible={showsOneWindowAtATime ? hasTurn : isWanted} onRequestClose={goBack}>
      <OpeningReporter queue={queue} currentOpening={currentOpening} isUnmounted={isUnmounted} />
      <WindowLevel>
        <WindowLayers value={layers}>
          <IsAboveCallBar value={false}>
            <SurfaceBoundary onLeave={onRequestClose}>{children}</SurfaceBoundary>
          </IsAboveCallBar>
        </WindowLayers>
      </WindowLevel>
    </Modal>
  );
}

const removeFromQueue = (queue: Store<Opening[]>, removed: Opening) =>
  queue.set((all) => all.filter((opening) => opening !== removed));

/** For a modal that is unmounted before it has disappeared. */
const removeAfterClosing = (queue: Store<Opening[]>, removed: Opening) =>
  showsOneWindowAtATime
    ? void setTimeout(removeFromQueue, CLOSING_MS, queue, removed)
    : removeFromQueue(queue, removed);

type OpeningReporterProps = {
  queue: Store<Opening[]>;
  currentOpening: Store<Opening | null>;
  isUnmounted: Store<boolean>;
};

/**
 * Reports when the modal has opened and disappeared. Rendered inside it, because iOS keeps a modal's content until
 * then.
 */
function OpeningReporter({ queue, currentOpening, isUnmounted }: OpeningReporterProps) {
  // Returns the focus when the modal closes. React Native for Web does so too, but only if the element still exists.
  useLayoutEffect(() => rememberFocus(), []);
  useEffect(() => {
    const opening = currentOpening.snapshot();
    if (!opening) return;
    opening.isRendered = true;
    openedWindowCount.set((count) => count + 1);
    // Runs when the modal has disappeared, or is unmounted before that.
    return () => (isUnmounted.snapshot() ? removeAfterClosing : removeFromQueue)(queue, opening);
  }, [queue, currentOpening, isUnmounted]);
  return null;
}

/** For a route that iOS shows in a modal of its own. */
export function RouteWindow({ children }: PropsWithChildren) {
  const queue = use(Queue);
  useLayoutEffect(() => {
    if (!showsOneWindowAtATime) return;
    const route: Opening = { isRendered: true };
    queue.set((all) => [...all, route]);
    return () => removeAfterClosing(queue, route);
  }, [queue]);
  return <WindowLevel>{children}</WindowLevel>;
}

function WindowLevel({ children }: PropsWithChildren) {
  const [queue] = useState(() => createStore<Opening[]>([]));
  return <Queue value={queue}>{children}</Queue>;
}
