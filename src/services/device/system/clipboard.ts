/*
 * Copies text, if need be after waiting for a permission. A refusal returns false, but a failed
 * copy throws.
 */
import { setStringAsync } from 'expo-clipboard';
import type { CopyText } from './clipboard.types';

export const copyText: CopyText = async (text, permission) => {
  if (permission && !(await permission)) return false;
  if (!(await setStringAsync(text))) throw new Error('The text could not be copied.');
  return true;
};
