import type { App } from './apps';

export type Row = {
  name: string;
  unit: string;
  /** How often the row is measured. The median is the result. */
  runs: number;
  /**
   * What the row measures, which decides the apps to compare with. By default these are the apps that show one text,
   * and for 'reply' those that show a reply. No other app can hold a conversation.
   */
  about?: 'reply' | 'conversation';
  /** Returns `NaN` if the app has nothing that could be measured. */
  measure: (app: App) => Promise<number>;
};
