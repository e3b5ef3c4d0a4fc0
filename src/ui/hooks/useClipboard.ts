import { copyText } from '@/services/device/system/clipboard';
import type { CopyText } from '@/services/device/system/clipboard.types';
import { useMoment } from './useMoment';

/** `copy` never fails: it says whether the text is on the clipboard, and only then `isCopied` is set for a moment. */
export function useClipboard(copiedMs = 2000) {
  const [isCopied, showCopied] = useMoment(copiedMs);
  const copy: CopyText = (text, isAllowed) =>
    copyText(text, isAllowed).then(
      (isDone) => {
        if (isDone) showCopied();
        return isDone;
      },
      (error) => {
        console.warn('Could not copy:', error);
        return false;
      },
    );
  return { isCopied, copy };
}
