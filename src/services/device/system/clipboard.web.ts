import { setStringAsync } from 'expo-clipboard';
import { rememberFocus } from '../input/rememberFocus';
import type { CopyText } from './clipboard.types';

export const copyText: CopyText = async (text, isAllowed) => {
  // Where a browser refuses its clipboard, the text is copied out of a field that takes the focus and goes.
  const returnFocus = rememberFocus();
  const hasPromised = isAllowed && promiseText(text, isAllowed);
  if (isAllowed && !(await isAllowed)) return false;
  const isCopied = (await hasPromised) || (await setStringAsync(text));
  returnFocus();
  if (!isCopied) throw new Error('The text could not be copied.');
  return true;
};

/** Takes hold of the clipboard at once, and fills it later. False where the browser can't, or isn't allowed to. */
async function promiseText(text: string, isAllowed: Promise<boolean>) {
  const content = isAllowed.then((isFine) => {
    if (!isFine) throw new Error('It may not be copied');
    return new Blob([text], { type: 'text/plain' });
  });
  content.catch(() => {});
  try {
    await navigator.clipboard.write([new ClipboardItem({ 'text/plain': content })]);
    return true;
  } catch {
    return false;
  }
}
