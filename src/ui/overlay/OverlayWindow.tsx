import type { PropsWithChildren } from 'react';
import { AppWindow } from './AppWindow';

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

/** A transparent window over the whole screen, status bar included. Its content brings its own motion. */
export const OverlayWindow = ({ label, children, ...window }: OverlayWindowProps) => (
  <AppWindow
    {...window}
    aria-label={label}
    transparent
    animationType="none"
    statusBarTranslucent
    navigationBarTranslucent
    supportedOrientations={[...EVERY_ORIENTATION]}
  >
    {children}
  </AppWindow>
);
