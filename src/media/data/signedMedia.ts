/** Whether links to private files are signed again before they are shown. Off until the service enables it. */
let signedMediaEnabled = false;

export const isSignedMediaEnabled = () => signedMediaEnabled;

export function setSignedMediaEnabled(enabled: boolean) {
  signedMediaEnabled = enabled;
}
