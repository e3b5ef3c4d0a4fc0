import { platformAlert } from './device/screen/platformAlert';

export type AlertButton = {
  /** Defaults to "OK". */
  text?: string;
  style?: 'default' | 'cancel' | 'destructive';
  onPress?: () => void;
};

export type AlertRequest = {
  id: number;
  title: string;
  message?: string;
  buttons?: AlertButton[];
  options?: {
    /** Called when the alert closes without a press on a button. */
    onDismiss?: () => void;
    /** If false, only a button closes the alert. */
    cancelable?: boolean;
    /** For an alert that no press has caused. It waits until the user stops typing, and at first ignores presses. */
    isUnexpected?: boolean;
    /** Closes the alert when it no longer applies, without calling `onDismiss`. */
    until?: AbortSignal;
  };
};

export type ShowAlert = (
  title: string,
  message?: string,
  buttons?: AlertButton[],
  options?: AlertRequest['options'],
) => void;

type AlertHost = { enqueue: (request: AlertRequest) => void };

let hosts: AlertHost[] = [];
let nextId = 0;

/** The last registered host draws the alert, or without a host, the platform. */
export const showAlert: ShowAlert = (title, message, buttons, options) => {
  const host = hosts.at(-1);
  if (host) host.enqueue({ id: nextId++, title, message, buttons, options });
  else platformAlert(title, message, buttons, options);
};

export function registerHost(enqueue: AlertHost['enqueue']): () => void {
  const host = { enqueue };
  hosts = [...hosts, host];
  return () => {
    hosts = hosts.filter((registered) => registered !== host);
  };
}
