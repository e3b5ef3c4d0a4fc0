import { useEffect } from 'react';
import { busySnapshot, hasJustArrived } from '@/services/busyStore';
import { systemWindows } from '@/services/device/screen/systemWindows';
import { onForegroundChange } from '@/services/device/system/foreground';
import { loadOtaUpdates } from '@/services/device/system/updates';
import { createUpdateRunner } from './updateRunner';

/**
 * On Android, an open file picker looks as if the user had left the app, so they count as composing. So do users who have
 * just opened a notification or a link, as a restart would close its screen.
 */
const readBusy = () =>
  systemWindows.snapshot() > 0 || hasJustArrived() ? { ...busySnapshot(), composing: true } : busySnapshot();

/** Installs updates of the app's own code ("over the air") while the app runs. */
export function OtaUpdatesGate() {
  useEffect(() => onForegroundChange(createUpdateRunner(loadOtaUpdates, readBusy)), []);
  return null;
}
