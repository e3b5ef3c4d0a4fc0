import type { App } from './apps';

export type Row = {
  name: string;
  unit: string;
  /** How often it is measured; the median counts. */
  runs: number;
  /** The apps to compare with: those that show one text, unless the row is about a reply. None holds a conversation. */
  about?: 'reply' | 'conversation';
  /** Not a number where the app has nothing of the kind. */
  measure: (app: App) => Promise<number>;
};
