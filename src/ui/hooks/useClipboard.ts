import { copyText } from '@/services/device/system/clipboard';
import type { CopyText } from '@/services/device/system/clipboard.types';
import { useTemporaryFlag } from './useTemporaryFlag';

/** `copy` never rejects. It resolves to whether the text was copied. `isCopied` is then true for a moment. */
export function useClipboard(copiedMs = 2000) {
  const [isCopied, showCopied] = useTemporaryFlag(copiedMs);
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
