import type { PropsWithChildren } from 'react';
import { Modal } from './Modal';

export type TopWindowProps = PropsWithChildren<{
  /** The modal's name for screen readers in browsers. */
  label: string;
  /** The id of the text that they read after the name. */
  describedBy?: string;
  /**
   * Called for the back button, Escape, and the screen reader's gesture to close. Without it, these don't close the
   * modal.
   */
  onRequestClose?: () => void;
}>;

/** A modal that fades in above everything that is open, including other modals. Mount a new one each time. */
export const TopWindow = ({ label, describedBy, ...window }: TopWindowProps) => (
  <Modal
    {...window}
    aria-label={label}
    // Only browsers support this, so React Native's types don't include it.
    {...{ 'aria-describedby': describedBy }}
    transparent
    animationType="fade"
    statusBarTranslucent
    navigationBarTranslucent
  />
);
