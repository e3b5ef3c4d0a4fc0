import { setStringAsync } from 'expo-clipboard';

/** Fails when the system refuses the text, as a browser may. */
export async function copyText(text: string) {
  if (!(await setStringAsync(text))) throw new Error('The text could not be copied.');
}
