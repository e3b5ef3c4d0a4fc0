import { Alert } from 'react-native';
import type { ShowAlert } from '@/services/alerts';

/** The system's own dialog. */
export const platformAlert: ShowAlert = (title, message, buttons = [], options) => {
  // With an empty list Android draws no button, and it lets its back button dismiss only a cancelable alert.
  const labelled = buttons.map((button) => ({ ...button, text: button.text ?? 'OK' }));
  Alert.alert(title, message, labelled.length ? labelled : undefined, { cancelable: true, ...options });
};
