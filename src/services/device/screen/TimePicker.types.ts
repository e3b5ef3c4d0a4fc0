import type { ReactNode } from 'react';

/** A time of day, or a day: wheels or a calendar on iOS, the system's dialog on Android, a field in a browser. */
export type TimePickerProps = {
  label: string;
  mode?: 'time' | 'date';
  value: Date;
  minimumDate?: Date;
  maximumDate?: Date;
  disabled: boolean;
  look: { colorMode: 'light' | 'dark'; color: string; fill: string; fontFamily: string };
  /** What is only half typed comes as an invalid date. */
  onEvent: (type: 'set' | 'dismissed', date?: Date) => void;
  /** Where the picker is a dialog, which opens at once, this stands in its place to open it again. */
  renderOpener: (open: () => void) => ReactNode;
};
