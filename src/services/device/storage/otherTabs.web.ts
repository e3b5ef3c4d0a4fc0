/** What another tab of the app has written into the key-value store. */
export function onChangeInOtherTab(key: string, listener: (value: string | null) => void) {
  const hear = (event: StorageEvent) => {
    if (event.key === key) listener(event.newValue);
  };
  window.addEventListener('storage', hear);
  return () => window.removeEventListener('storage', hear);
}
