import type { PropsWithChildren } from 'react';
import { Modal } from './Modal';

export type TopWindowProps = PropsWithChildren<{
  /** What a browser's screen reader calls the window. */
  label: string;
  /** The id of the text that it reads out with that. */
  describedBy?: string;
  /** The back button, Escape in a browser, or the screen reader's gesture for leaving. Absent where it stays. */
  onRequestClose?: () => void;
}>;

/**
 * A window that fades in above everything open at the time it is mounted, other windows included.
 * Mount a new one for each showing.
 */
export const TopWindow = ({ label, describedBy, ...window }: TopWindowProps) => (
  <Modal
    {...window}
    aria-label={label}
    // Only a browser has this, and React Native's types leave it out.
    {...{ 'aria-describedby': describedBy }}
    transparent
    animationType="fade"
    statusBarTranslucent
    navigationBarTranslucent
  />
);
