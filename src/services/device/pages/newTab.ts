/** Phones have no tabs, so this only uses `onPress`. */
export const pressOrNewTab = (_address: string, onPress: () => void) => ({ onPress });
