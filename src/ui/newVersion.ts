import { currentCopy } from '@/i18n/copy';
import { getFailuresCopy } from '@/i18n/failures.copy';
import { getNewVersionCopy } from '@/i18n/newVersion.copy';
import { getSafeErrorCopy } from '@/i18n/safeError.copy';
import { useCopy } from '@/i18n/useCopy';
import { showAlert } from '@/services/alerts';
import { useStore } from '@/services/createStore';
import { describeLosses } from '@/services/describeUnsentWork';
import { reloadPage } from '@/services/device/navigation/pageHold';
import { isOutdated } from '@/services/lazyModule';

let isOffered = false;

/** Asks whether to reload the page, and says what unsaved work would be lost. */
export function offerNewVersion() {
  if (isOffered) return;
  isOffered = true;
  const end = () => {
    isOffered = false;
  };
  const reload = () => {
    end();
    reloadPage();
  };
  const { title, description, later, reload: label } = currentCopy(getNewVersionCopy);
  const buttons = [
    { text: later, style: 'cancel' as const, onPress: end },
    { text: label, onPress: reload },
  ];
  showAlert(title, describeLosses() || description, buttons, { onDismiss: end, isUnexpected: true });
}

/** Call this after a press whose code couldn't be loaded. */
export function reportMissingCode() {
  if (isOutdated.snapshot()) return offerNewVersion();
  showAlert(currentCopy(getSafeErrorCopy).title, currentCopy(getFailuresCopy).offline);
}

/**
 * The texts and the action of an `ErrorState` for code that couldn't be loaded. On an outdated page, only a reload
 * helps.
 */
export function useMissingCode(onRetry: () => void, failureTitle?: string) {
  const { title, retry } = useCopy(getSafeErrorCopy);
  const { offline } = useCopy(getFailuresCopy);
  const newVersion = useCopy(getNewVersionCopy);
  return useStore(isOutdated)
    ? {
        title: newVersion.title,
        retryLabel: newVersion.reload,
        onRetry: () => (describeLosses() ? offerNewVersion() : reloadPage()),
      }
    : { title: failureTitle ?? title, description: offline, retryLabel: retry, onRetry };
}
