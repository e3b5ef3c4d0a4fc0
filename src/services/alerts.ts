import { platformAlert } from './device/screen/platformAlert';

export type AlertButton = {
  /** "OK" when absent. */
  text?: string;
  style?: 'default' | 'cancel' | 'destructive';
  onPress?: () => void;
};

export type AlertRequest = {
  id: number;
  title: string;
  message?: string;
  /** None: one "OK". */
  buttons?: AlertButton[];
  options?: {
    /** Called when the alert goes without a button being pressed. */
    onDismiss?: () => void;
    /** False: only a button ends it. */
    cancelable?: boolean;
    /** No press has raised it: it takes no answer from a finger that was busy elsewhere. */
    isUnasked?: boolean;
    /** Ends when the alert no longer holds true: it then goes by itself, and dismisses nothing. */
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

/** Returns at once. The host registered last draws the alert, or the platform while there is none. */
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
