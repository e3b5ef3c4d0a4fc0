import { setStringAsync } from 'expo-clipboard';
import { rememberFocus } from '../input/rememberFocus';
import type { CopyText } from './clipboard.types';

/**
 * Browsers accept a copy only right after a press. So with `permission`, a check that may take a while, this begins at
 * once (`earlyCopy`), and provides the text after the check.
 */
export const copyText: CopyText = async (text, permission) => {
  // If the browser refuses, `setStringAsync` copies from a temporary field, which takes the focus.
  const returnFocus = rememberFocus();
  const earlyCopy = permission && writeWhenAllowed(text, permission);
  if (permission && !(await permission)) return false;
  const isCopied = (await earlyCopy) || (await setStringAsync(text));
  returnFocus();
  if (!isCopied) throw new Error('The text could not be copied.');
  return true;
};

/** Resolves to false if the browser refuses, or can't wait for a text. */
async function writeWhenAllowed(text: string, permission: Promise<boolean>) {
  const content = permission.then((isFine) => {
    if (!isFine) throw new Error('It may not be copied');
    return new Blob([text], { type: 'text/plain' });
  });
  // `write` reports the error. Without this, it would also count as unhandled.
  content.catch(() => {});
  try {
    await navigator.clipboard.write([new ClipboardItem({ 'text/plain': content })]);
    return true;
  } catch {
    return false;
  }
}
