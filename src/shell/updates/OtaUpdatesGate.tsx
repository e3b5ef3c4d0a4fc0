import { useEffect } from 'react';
import { busySnapshot } from '@/services/busyStore';
import { onForegroundChange } from '@/services/device/system/foreground';
import { loadOtaUpdates } from '@/services/device/system/updates';
import { createUpdateRunner } from './updateRunner';

/** Draws nothing; keeps the app's own code up to date for as long as it runs. */
export function OtaUpdatesGate() {
  useEffect(() => onForegroundChange(createUpdateRunner(loadOtaUpdates, busySnapshot)), []);
  return null;
}
