/** What another tab of the app has written into the key-value store. Phones have no tabs. */
export const onChangeInOtherTab =
  (_key: string, _listener: (value: string | null) => void): (() => void) =>
  () => {};
