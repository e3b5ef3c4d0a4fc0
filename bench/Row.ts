import type { App } from './apps';

export type Row = {
  name: string;
  unit: string;
  /** How often to measure. The median is the result. */
  runs: number;
  /**
   * Decides with which apps Marrowtide is compared: by default with those that show one text, and for 'reply' with
   * those that show a reply. No other app has a 'conversation'.
   */
  about?: 'reply' | 'conversation';
  /** Returns `NaN` if this app has nothing to measure. */
  measure: (app: App) => Promise<number>;
};
