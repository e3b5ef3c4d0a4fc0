import { setStringAsync } from 'expo-clipboard';
import type { CopyText } from './clipboard.types';

export const copyText: CopyText = async (text, isAllowed) => {
  if (isAllowed && !(await isAllowed)) return false;
  if (!(await setStringAsync(text))) throw new Error('The text could not be copied.');
  return true;
};
