import { forgetLaunchLink } from './launchLink';
import type { UpdateService } from './updates.types';

let service: UpdateService | null | undefined;

function findUpdateService(): UpdateService | null {
  try {
    // Loading the package fails in a build without its native part.
    const updates = require('expo-updates') as typeof import('expo-updates');
    if (typeof updates.reloadAsync !== 'function') return null;
    return {
      isEnabled: updates.isEnabled,
      isUpdateAvailable: async () => (await updates.checkForUpdateAsync()).isAvailable,
      download: async () => void (await updates.fetchUpdateAsync()),
      restart() {
        forgetLaunchLink();
        return updates.reloadAsync();
      },
    };
  } catch {
    return null;
  }
}

/** The service, or null when this build has none. Looked up once. */
export function loadOtaUpdates(): UpdateService | null {
  if (service === undefined) {
    service = findUpdateService();
    if (!service) {
      console.warn('[ota] The update service is unavailable in this build; over-the-air updates are off.');
    }
  }
  return service;
}
