/**
 * Whether expired links to private files can be renewed. Off until the service enables it, but a few are renewed
 * anyway.
 */
let signedMediaEnabled = false;

export const isSignedMediaEnabled = () => signedMediaEnabled;

export function setSignedMediaEnabled(enabled: boolean) {
  signedMediaEnabled = enabled;
}
