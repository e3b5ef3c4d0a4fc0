import type { UpdateService } from './updates.types';

/** A browser gets the newest version with every load of the page. */
export const loadOtaUpdates = (): UpdateService | null => null;
