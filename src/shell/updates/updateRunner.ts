import type { AppStateStatus } from 'react-native';
import type { OtaBusyState } from '@/services/busyStore';
import type { UpdateService } from '@/services/device/system/updates.types';
import { wait } from '@/services/timing';
import { decideOtaApply, shouldCheckOnForeground } from './updateRules';

/**
 * A tapped notification or link may arrive this long after the app has returned to the foreground. Not longer, as a
 * restart would also undo the user's first presses.
 */
const TAP_DELAY_MS = 500;

/**
 * Updates the app's own code. One return to the foreground downloads an update, and a later one restarts the app,
 * unless the user is busy.
 */
export function createUpdateRunner(loadService: () => UpdateService | null, readBusy: () => OtaBusyState) {
  let updateReady = false;
  let lastCheckedAtMs: number | null = null;
  let restarting = false;
  let leftForeground = false;

  async function check(service: UpdateService) {
    if (!shouldCheckOnForeground({ nowMs: Date.now(), lastCheckedAtMs, enabled: service.isEnabled })) return;
    // Set before the check, so that a failed check also counts for the interval.
    lastCheckedAtMs = Date.now();
    try {
      if (!(await service.isUpdateAvailable())) return;
      await service.download();
      updateReady = true;
    } catch {
      // The next check that is due tries again.
    }
  }

  async function apply(service: UpdateService) {
    if (restarting) return;
    restarting = true;
    try {
      await service.restart();
    } catch {
      restarting = false;
    }
  }

  return async function onAppStateChange(active: boolean, state: AppStateStatus) {
    if (!active) {
      // An iPhone is only "inactive" while the user looks at Control Center, or signs in with Face ID.
      if (state === 'background') leftForeground = true;
      return;
    }
    const returned = leftForeground;
    leftForeground = false;

    const service = loadService();
    if (!service) return;
    const mayApply = () =>
      decideOtaApply({ updateReady, enabled: service.isEnabled, busy: readBusy() }).action === 'apply';
    if (!returned || !mayApply()) return check(service);
    await wait(TAP_DELAY_MS);
    if (mayApply()) await apply(service);
  };
}
