/** Props of a row that leads to an address of the app: phones have no tabs to open it in. */
export const pressOrNewTab = (_address: string, onPress: () => void) => ({ onPress });
