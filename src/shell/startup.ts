import { focusManager, onlineManager } from '@tanstack/react-query';
import { installHistoryGuard } from '@/services/device/navigation/historyGuard';
import { fetchWhileAway } from '@/services/device/network/fetchWhileAway';
import { subscribeReachability } from '@/services/device/network/reachability';
import { nativeSplash } from '@/services/device/screen/nativeSplash';
import { crashReporter } from '@/services/device/system/crashReporter';
import { isInForeground, onForegroundChange } from '@/services/device/system/foreground';
import { isOnline } from '@/services/useNetworkStatus';

/** The query cache counts as focused exactly while the app is in the foreground. */
function installNativeQueryFocus() {
  focusManager.setEventListener((setFocused) => onForegroundChange(setFocused));
  focusManager.setFocused(isInForeground());
}

/** The query cache fetches again when the network is back; by itself it hears of that in browsers only. */
function installNativeQueryReconnect() {
  onlineManager.setEventListener((setOnline) =>
    subscribeReachability((reachability) => setOnline(isOnline(reachability))),
  );
}

/** Runs once, before anything is drawn. */
export function startUp() {
  crashReporter.init();
  installNativeQueryFocus();
  installNativeQueryReconnect();
  nativeSplash.keepVisible();
  installHistoryGuard();
  fetchWhileAway();
}
