import type { TextInputKeyPressEvent } from 'react-native';

/** What Safari reports for the Enter that ends a composition, as of Hindi or Japanese. */
const COMPOSING_KEY_CODE = 229;

export function takeSendKey(event: TextInputKeyPressEvent) {
  const { key, shiftKey, isComposing, keyCode } = event.nativeEvent as unknown as KeyboardEvent;
  if (key !== 'Enter' || shiftKey || isComposing || keyCode === COMPOSING_KEY_CODE) return false;
  // A keyboard on a screen has no Shift+Enter with which to begin a line.
  if (matchMedia('(pointer: coarse)').matches) return false;
  event.preventDefault();
  return true;
}
