import { setStringAsync } from 'expo-clipboard';
import { rememberFocus } from '../input/rememberFocus';

/** Fails when the system refuses the text, as a browser may. */
export async function copyText(text: string) {
  // Where a browser refuses its clipboard, the text is copied out of a field that takes the focus and goes.
  const returnFocus = rememberFocus();
  const isCopied = await setStringAsync(text);
  returnFocus();
  if (!isCopied) throw new Error('The text could not be copied.');
}
