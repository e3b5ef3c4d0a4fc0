import { useEffect } from 'react';
import { busySnapshot } from '@/services/busyStore';
import { systemWindows } from '@/services/device/screen/systemWindows';
import { onForegroundChange } from '@/services/device/system/foreground';
import { loadOtaUpdates } from '@/services/device/system/updates';
import { createUpdateRunner } from './updateRunner';

/** Android counts an open picker as leaving the app. On the return, its answer is still to come. */
const readBusy = () =>
  systemWindows.snapshot() > 0 ? { ...busySnapshot(), composing: true } : busySnapshot();

/** Draws nothing; keeps the app's own code up to date for as long as it runs. */
export function OtaUpdatesGate() {
  useEffect(() => onForegroundChange(createUpdateRunner(loadOtaUpdates, readBusy)), []);
  return null;
}
