import type { OtaBusyState } from '@/services/busyStore';
import type { UpdateService } from '@/services/device/system/updates.types';
import { decideOtaApply, shouldCheckOnForeground } from './updateRules';

/**
 * Looks for updates and applies them, only ever on a return to the foreground: an update found on
 * one return is applied on a later one, when nothing is busy.
 */
export function createUpdateRunner(loadService: () => UpdateService | null, readBusy: () => OtaBusyState) {
  let updateReady = false;
  let lastCheckedAtMs: number | null = null;
  let restarting = false;
  let leftForeground = false;

  async function check(service: UpdateService) {
    if (!shouldCheckOnForeground({ nowMs: Date.now(), lastCheckedAtMs, enabled: service.isEnabled })) return;
    // Noted before asking, so that a failed check waits its turn too.
    lastCheckedAtMs = Date.now();
    try {
      if (!(await service.isUpdateAvailable())) return;
      await service.download();
      updateReady = true;
    } catch {
      // The next return to the foreground that is due tries again.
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

  return async function onAppStateChange(active: boolean) {
    if (!active) {
      leftForeground = true;
      return;
    }
    const returned = leftForeground;
    leftForeground = false;

    const service = loadService();
    if (!service) return;
    const { action } = decideOtaApply({ updateReady, enabled: service.isEnabled, busy: readBusy() });
    await (returned && action === 'apply' ? apply(service) : check(service));
  };
}
