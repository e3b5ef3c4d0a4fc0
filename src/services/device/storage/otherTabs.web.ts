/** Listens for changes that another tab of the app makes in the key-value store or the secure store. */
export function onChangeInOtherTab(key: string, listener: (value: string | null) => void) {
  const onStorage = (event: StorageEvent) => {
    if (event.key === key) listener(event.newValue);
  };
  window.addEventListener('storage', onStorage);
  return () => window.removeEventListener('storage', onStorage);
}
