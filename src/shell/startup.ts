import { focusManager, onlineManager } from '@tanstack/react-query';
import { installHistoryGuard } from '@/services/device/navigation/historyGuard';
import { patchFetch } from '@/services/device/network/patchFetch';
import { subscribeReachability } from '@/services/device/network/reachability';
import { nativeSplash } from '@/services/device/screen/nativeSplash';
import { crashReporter } from '@/services/device/system/crashReporter';
import { isInForeground, onForegroundChange } from '@/services/device/system/foreground';
import { onWindowReturn } from '@/services/device/system/windowReturn';
import { queryClient } from '@/services/queryClient';
import { isOnline } from '@/services/useNetworkStatus';

/**
 * Tells the query cache that it has the focus exactly while the app is in the foreground, and when the user returns to
 * a window that stayed visible.
 */
function installNativeQueryFocus() {
  focusManager.setEventListener((setFocused) => onForegroundChange(setFocused));
  focusManager.setFocused(isInForeground());
  onWindowReturn(() => {
    // Another device or tab may have just changed something, so each screen loads its data again once it is seen.
    void queryClient.invalidateQueries({ refetchType: 'none' });
    focusManager.onFocus();
  });
}

/** Tells the query cache when the connection returns. The cache notices this by itself only in browsers. */
function installNativeQueryReconnect() {
  onlineManager.setEventListener((setOnline) =>
    subscribeReachability((reachability) => setOnline(isOnline(reachability))),
  );
}

/** Runs once, before anything is rendered. */
export function startUp() {
  crashReporter.init();
  installNativeQueryFocus();
  installNativeQueryReconnect();
  nativeSplash.keepVisible();
  installHistoryGuard();
  patchFetch();
}
