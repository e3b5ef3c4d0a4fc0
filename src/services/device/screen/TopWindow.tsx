import type { PropsWithChildren } from 'react';
import { Modal } from 'react-native';

export type TopWindowProps = PropsWithChildren<{
  /** What a browser's screen reader calls the window. */
  label: string;
  /** The back button, Escape in a browser, or the screen reader's gesture for leaving. */
  onRequestClose: () => void;
}>;

/**
 * A window that fades in above everything open at the time it is mounted, other windows included.
 * Mount a new one for each showing.
 */
export const TopWindow = ({ label, ...window }: TopWindowProps) => (
  <Modal
    {...window}
    aria-label={label}
    transparent
    animationType="fade"
    statusBarTranslucent
    navigationBarTranslucent
  />
);
