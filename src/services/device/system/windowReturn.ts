/** On phones, a return to the app is always a change of `foreground`. */
export function onWindowReturn(_listener: () => void) {}
