import type { PropsWithChildren } from 'react';
import { AppWindow } from './AppWindow';

type OverlayWindowProps = PropsWithChildren<{
  visible: boolean;
  /** The modal's name for screen readers in browsers. */
  label?: string;
  /** Called for the back button, or for Escape in a browser. */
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

/** A transparent modal over the whole screen, including the status bar. Its content has its own animation. */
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
