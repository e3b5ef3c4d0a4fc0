import { forgetLaunchLink } from './launchLink';
import type { UpdateService } from './updates.types';

let service: UpdateService | null | undefined;

function findUpdateService(): UpdateService | null {
  try {
    // In a build without its native module, `require` throws.
    const updates = require('expo-updates') as typeof import('expo-updates');
    if (typeof updates.reloadAsync !== 'function') return null;
    return {
      isEnabled: updates.isEnabled,
      isUpdateAvailable: async () => (await updates.checkForUpdateAsync()).isAvailable,
      download: async () => void (await updates.fetchUpdateAsync()),
      restart() {
        // Otherwise, the restarted app would open the launch link again.
        forgetLaunchLink();
        return updates.reloadAsync();
      },
    };
  } catch {
    return null;
  }
}

/** Returns null if this build has no update service. */
export function loadOtaUpdates(): UpdateService | null {
  if (service === undefined) {
    service = findUpdateService();
    if (!service) {
      console.warn('[ota] The update service is unavailable in this build; over-the-air updates are off.');
    }
  }
  return service;
}
