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
import { LEAVING_MS, systemWindows } from '@/services/device/screen/systemWindows';
import { showsOneWindowAtATime } from '@/services/device/screen/windowTurns';
import { writtenField } from '../controls/typing';
import { EndsAtBar, modalLayers, openedWindows, ScreenOnTop, WindowLayers } from './layers';
import { SurfaceBoundary } from './SurfaceBoundary';

/** One showing of a window, from the wish for it until it has left the screen. */
type Showing = { isDrawn: boolean };

/** The windows over the app, or over the window around. On iOS the first is open, and the others wait. */
const Queue = createContext<Store<Showing[]>>(createStore<Showing[]>([]));

/** A window whose turn has come keeps it for as long as it is wanted. */
function useTurn(isWanted: boolean, isFree: boolean) {
  const [hasTurn, setHasTurn] = useState(false);
  const isOpen = isWanted && (hasTurn || isFree);
  if (isOpen !== hasTurn) setHasTurn(isOpen);
  return isOpen;
}

const useNoSystemWindow = () => useStore(systemWindows, (count) => count === 0);

/**
 * For a window that opens without a press: true once it is wanted, its screen is in front and no other is open. One
 * that nobody asked for also waits for an open drawer or form, and takes no keyboard from somebody who is writing.
 */
export function useTurnToOpen(isWanted: boolean, { isUnasked = false } = {}) {
  const hasNoWindow = useStore(use(Queue), (queue) => queue.length === 0);
  const hasLayer = useStore(modalLayers, (count) => count > 0);
  const isWriting = useStore(writtenField, (field) => field !== null);
  const isFree = useNoSystemWindow() && hasNoWindow && use(ScreenOnTop);
  return useTurn(isWanted, isFree && !(isUnasked && (isWriting || hasLayer)));
}

type AppWindowProps = ComponentProps<typeof Modal> & {
  visible: boolean;
  /** The back button, or Escape in a browser. */
  onRequestClose: () => void;
};

/** Every window of the app is one of these. A second one over it stands among its children. */
export function AppWindow({ visible, onRequestClose, children, ...modal }: AppWindowProps) {
  const isWanted = use(ScreenOnTop) && visible;
  const queue = use(Queue);
  const [showing] = useState(() => createStore<Showing | null>(null));
  const [isRemoved] = useState(() => createStore(false));
  const isFirst = useStore(queue, ([first]) => first !== undefined && first === showing.snapshot());
  const hasTurn = useTurn(isWanted, useNoSystemWindow() && isFirst);
  const [layers] = useState<(() => void)[]>(() => []);
  const goBack = () => (layers.at(-1) ?? onRequestClose)();

  useLayoutEffect(() => () => isRemoved.set(true), [isRemoved]);
  useLayoutEffect(() => {
    if (!isWanted) return;
    const wish: Showing = { isDrawn: false };
    showing.set(wish);
    queue.set((all) => [...all, wish]);
    return () => {
      showing.set(null);
      if (!wish.isDrawn) leave(queue, wish);
    };
  }, [isWanted, queue, showing]);

  return (
    <Modal {...modal} visible={showsOneWindowAtATime ? hasTurn : isWanted} onRequestClose={goBack}>
      <Drawn queue={queue} showing={showing} isRemoved={isRemoved} />
      <WindowLevel>
        <WindowLayers value={layers}>
          <EndsAtBar value={false}>
            <SurfaceBoundary onLeave={onRequestClose}>{children}</SurfaceBoundary>
          </EndsAtBar>
        </WindowLayers>
      </WindowLevel>
    </Modal>
  );
}

const leave = (queue: Store<Showing[]>, gone: Showing) =>
  queue.set((all) => all.filter((showing) => showing !== gone));

/** For a window of which nothing is left to tell when the system has taken it off the screen. */
const leaveLater = (queue: Store<Showing[]>, gone: Showing) =>
  showsOneWindowAtATime ? void setTimeout(leave, LEAVING_MS, queue, gone) : leave(queue, gone);

type DrawnProps = {
  queue: Store<Showing[]>;
  showing: Store<Showing | null>;
  /** Whether its owner has removed the window, open or not. */
  isRemoved: Store<boolean>;
};

/** Within the window, whose content iOS keeps until the window has really gone. */
function Drawn({ queue, showing, isRemoved }: DrawnProps) {
  // A browser's window gives it back by itself, but only to what is still there.
  useLayoutEffect(() => rememberFocus(), []);
  useEffect(() => {
    const drawn = showing.snapshot();
    if (!drawn) return;
    drawn.isDrawn = true;
    openedWindows.set((count) => count + 1);
    return () => (isRemoved.snapshot() ? leaveLater : leave)(queue, drawn);
  }, [queue, showing, isRemoved]);
  return null;
}

/** Around a route that iOS draws in a window of its own. Elsewhere it lies in the app, and nothing waits for its end. */
export function RouteWindow({ children }: PropsWithChildren) {
  const queue = use(Queue);
  useLayoutEffect(() => {
    if (!showsOneWindowAtATime) return;
    const route: Showing = { isDrawn: true };
    queue.set((all) => [...all, route]);
    return () => leaveLater(queue, route);
  }, [queue]);
  return <WindowLevel>{children}</WindowLevel>;
}

function WindowLevel({ children }: PropsWithChildren) {
  const [queue] = useState(() => createStore<Showing[]>([]));
  return <Queue value={queue}>{children}</Queue>;
}
