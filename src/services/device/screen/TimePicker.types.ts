import type { ReactNode } from 'react';

/** Picks a time of day or a date: with wheels or a calendar on iOS, a dialog on Android, and a field in browsers. */
export type TimePickerProps = {
  label: string;
  mode?: 'time' | 'date';
  value: Date;
  minimumDate?: Date;
  maximumDate?: Date;
  disabled: boolean;
  look: { colorMode: 'light' | 'dark'; color: string; fill: string; fontFamily: string };
  /** While the user is still typing a value, `date` is invalid. */
  onEvent: (type: 'set' | 'dismissed', date?: Date) => void;
  /** A dialog opens immediately. This renders what is in its place, from which it can be opened again. */
  renderOpener: (open: () => void) => ReactNode;
};
