import { Linking } from 'react-native';

/** Calls `listener` for each link that reaches the running app, and returns how to stop that. */
export function onIncomingLink(listener: (url: string) => void): () => void {
  const subscription = Linking.addEventListener('url', ({ url }) => listener(url));
  return () => subscription.remove();
}
