import { useEffect } from 'react';
import { busySnapshot } from '@/services/busyStore';
import { systemWindows } from '@/services/device/screen/systemWindows';
import { onForegroundChange } from '@/services/device/system/foreground';
import { loadOtaUpdates } from '@/services/device/system/updates';
import { createUpdateRunner } from './updateRunner';

/** On Android, an open file picker looks as if the user had left the app, so they count as composing. */
const readBusy = () =>
  systemWindows.snapshot() > 0 ? { ...busySnapshot(), composing: true } : busySnapshot();

/** Installs updates of the app's own code ("over the air") while the app runs. */
export function OtaUpdatesGate() {
  useEffect(() => onForegroundChange(createUpdateRunner(loadOtaUpdates, readBusy)), []);
  return null;
}
