import { Linking } from 'react-native';

/** Calls `listener` for each link that reaches the running app. Returns a function that removes it. */
export function onIncomingLink(listener: (url: string) => void): () => void {
  const subscription = Linking.addEventListener('url', ({ url }) => listener(url));
  return () => subscription.remove();
}
