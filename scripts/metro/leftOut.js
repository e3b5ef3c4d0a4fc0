/**
 * Lets imports succeed, and throws only when the component is called.
 */
export default function LeftOut() {
  throw new Error('This is left out of the browser app: see scripts/metro/leaveOutUnused.js.');
}
