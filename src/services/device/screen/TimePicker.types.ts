import type { ReactNode } from 'react';

/** A time of day: wheels on iOS, the system's dialog on Android, a time field in a browser. */
export type TimePickerProps = {
  label: string;
  value: Date;
  disabled: boolean;
  look: { colorMode: 'light' | 'dark'; color: string; fill: string; fontFamily: string };
  /** A time that is only half typed comes as an invalid date. */
  onEvent: (type: 'set' | 'dismissed', date?: Date) => void;
  /** Where the picker is a dialog, which opens at once, this stands in its place to open it again. */
  renderOpener: (open: () => void) => ReactNode;
};
