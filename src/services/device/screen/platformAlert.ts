import { Alert } from 'react-native';
import type { ShowAlert } from '@/services/alerts';

export const platformAlert: ShowAlert = (title, message, buttons = [], options) => {
  // With an empty list, Android would show no button. Its back button only dismisses a `cancelable` alert.
  const labelled = buttons.map((button) => ({ ...button, text: button.text ?? 'OK' }));
  Alert.alert(title, message, labelled.length ? labelled : undefined, { cancelable: true, ...options });
};
