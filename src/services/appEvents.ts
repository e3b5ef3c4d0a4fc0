/** What one part of the app announces to all others; the events carry no data. */
export type AppEvent = 'profile-updated' | 'enterprise-sso-required' | 'enterprise-policy-changed';

const listeners = new Map<AppEvent, Set<() => void>>();

export function onAppEvent(event: AppEvent, listener: () => void): () => void {
  const registered = listeners.get(event) ?? new Set();
  listeners.set(event, registered.add(listener));
  return () => registered.delete(listener);
}

export function emitAppEvent(event: AppEvent) {
  for (const listener of [...(listeners.get(event) ?? [])]) listener();
}
