import type { App } from './apps';

export type Row = {
  name: string;
  unit: string;
  /** How often to measure. The median is the result. */
  runs: number;
  /**
   * Decides with which apps to compare: by default with those that show one text, for 'reply' with those that show a
   * reply, and for 'conversation' with none.
   */
  about?: 'reply' | 'conversation';
  /** Returns `NaN` if this app has nothing to measure. */
  measure: (app: App) => Promise<number>;
};
