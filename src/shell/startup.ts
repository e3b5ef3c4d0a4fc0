import { focusManager } from '@tanstack/react-query';
import { crashReporter } from '@/services/device/crashReporter';
import { isInForeground, onForegroundChange } from '@/services/device/foreground';
import { nativeSplash } from '@/services/device/nativeSplash';

/** The query cache counts as focused exactly while the app is in the foreground. */
function installNativeQueryFocus() {
  focusManager.setEventListener((setFocused) => onForegroundChange(setFocused));
  focusManager.setFocused(isInForeground());
}

/** Runs once, before anything is drawn. */
export function startUp() {
  crashReporter.init();
  installNativeQueryFocus();
  nativeSplash.keepVisible();
}
