import type { TextInputKeyPressEvent } from 'react-native';

/** Whether the key sends the message, in place of typing. On a phone the return key begins a line. */
export const takeSendKey = (_event: TextInputKeyPressEvent) => false;
