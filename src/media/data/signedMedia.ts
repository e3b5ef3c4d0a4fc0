/** Whether links into the private media storage are re-signed before they are shown. Off until the service says so. */
let signedMediaEnabled = false;

export const isSignedMediaEnabled = () => signedMediaEnabled;

export function setSignedMediaEnabled(enabled: boolean) {
  signedMediaEnabled = enabled;
}
