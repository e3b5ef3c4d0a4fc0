import { setStringAsync } from 'expo-clipboard';
import { rememberFocus } from '../input/rememberFocus';
import type { CopyText } from './clipboard.types';

/**
 * Browsers accept a copy only right after a press. `permission` may take a while, so this begins at once (`earlyCopy`),
 * and provides the text later.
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
  // Without this, the error would count as unhandled, although `write` reports it.
  content.catch(() => {});
  try {
    await navigator.clipboard.write([new ClipboardItem({ 'text/plain': content })]);
    return true;
  } catch {
    return false;
  }
}
