/** Whether expired links to private files can be renewed. Off until the service enables it. */
let signedMediaEnabled = false;

export const isSignedMediaEnabled = () => signedMediaEnabled;

export function setSignedMediaEnabled(enabled: boolean) {
  signedMediaEnabled = enabled;
}
