/*
 * Picks a colour by theme mode and status, with `degraded` standing in for every status except
 * `outage`.
 */
import type { AffectedFeature } from './serviceHealth';

const COLORS = {
  light: { outage: '#EF4444', degraded: '#F59E0B' },
  dark: { outage: '#F87171', degraded: '#FBBF24' },
};

export const healthColor = (mode: 'light' | 'dark', status: AffectedFeature['status']) =>
  COLORS[mode][status === 'outage' ? 'outage' : 'degraded'];
