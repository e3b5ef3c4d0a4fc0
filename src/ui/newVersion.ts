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

/** Asks whether to load the page anew, and says what that would lose. */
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
  showAlert(title, describeLosses() || description, buttons, { onDismiss: end, isUnasked: true });
}

/** For a press whose code didn't arrive. */
export function tellMissingCode() {
  if (isOutdated.snapshot()) return offerNewVersion();
  showAlert(currentCopy(getSafeErrorCopy).title, currentCopy(getFailuresCopy).noLine);
}

/** What stands in for code that didn't arrive says, and offers: to ask again helps no page that is outdated. */
export function useMissingCode(onRetry: () => void, failure?: string) {
  const { title, retry } = useCopy(getSafeErrorCopy);
  const { noLine } = useCopy(getFailuresCopy);
  const newVersion = useCopy(getNewVersionCopy);
  return useStore(isOutdated)
    ? {
        title: newVersion.title,
        retryLabel: newVersion.reload,
        onRetry: () => (describeLosses() ? offerNewVersion() : reloadPage()),
      }
    : { title: failure ?? title, description: noLine, retryLabel: retry, onRetry };
}
