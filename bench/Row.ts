import type { App } from './apps';

/** One row of the table, the default export of a file in `rows/`. */
export type Row = {
  name: string;
  unit: string;
  /** How often it is measured; the median counts. */
  runs: number;
  measure: (app: App) => Promise<number>;
};
