import type { UpdateService } from './updates.types';

/** Browsers get the newest version whenever they load the page. */
export const loadOtaUpdates = (): UpdateService | null => null;
