const visualPreferences = { reduceTransparency: false, increaseContrast: false, decorationEnabled: true };

/** `decorationEnabled`: whether to show decoration such as the paper texture. Nothing changes these values yet. */
export const useVisualPreferences = () => visualPreferences;
