import { type PropsWithChildren, useEffect, useState } from 'react';
import { Modal } from 'react-native';
import { createStore, useStore } from '@/services/createStore';

type OverlayWindowProps = PropsWithChildren<{
  visible: boolean;
  /** What a browser's screen reader calls the window. */
  label?: string;
  /** The back button, or Escape in a browser. */
  onRequestClose: () => void;
  onShow?: () => void;
  onDismiss?: () => void;
}>;

const EVERY_ORIENTATION = [
  'portrait',
  'portrait-upside-down',
  'landscape',
  'landscape-left',
  'landscape-right',
] as const;

const openWindows = createStore(0);

/** Within the window, whose content iOS keeps until the window has really gone. */
function Counted() {
  useEffect(() => {
    openWindows.set((count) => count + 1);
    return () => openWindows.set((count) => count - 1);
  }, []);
  return null;
}

/**
 * For a `Modal` that opens without a press: true once it is wanted and the sheets open by then have gone.
 * iOS refuses a second one beside an open one, and never tries again.
 */
export function useTurnToOpen(isWanted: boolean) {
  const [hasTurn, setHasTurn] = useState(false);
  const isClear = useStore(openWindows, (count) => count === 0);
  const isOpen = isWanted && (hasTurn || isClear);
  if (isOpen !== hasTurn) setHasTurn(isOpen);
  return isOpen;
}

/** A transparent window over the whole screen, status bar included. Its content brings its own motion. */
export const OverlayWindow = ({ label, children, ...window }: OverlayWindowProps) => (
  <Modal
    {...window}
    aria-label={label}
    transparent
    animationType="none"
    statusBarTranslucent
    navigationBarTranslucent
    supportedOrientations={[...EVERY_ORIENTATION]}
  >
    <Counted />
    {children}
  </Modal>
);
