/**
 * Listens for changes that another tab of the app makes in the key-value store or the secure store. Phones have no
 * tabs.
 */
export const onChangeInOtherTab =
  (_key: string, _listener: (value: string | null) => void): (() => void) =>
  () => {};
