import { copyText } from '@/services/device/system/clipboard';
import { useMoment } from './useMoment';

/** `copy` never fails: it says whether the text is on the clipboard, and only then `isCopied` is set for a moment. */
export function useClipboard(copiedMs = 2000) {
  const [isCopied, showCopied] = useMoment(copiedMs);
  const copy = (text: string) =>
    copyText(text).then(
      () => {
        showCopied();
        return true;
      },
      (error) => {
        console.warn('Could not copy:', error);
        return false;
      },
    );
  return { isCopied, copy };
}
