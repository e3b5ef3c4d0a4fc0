const visualPreferences = { reduceTransparency: false, increaseContrast: false, decorationEnabled: true };

/** Whether to show decoration such as the paper texture. Nothing turns it off yet. */
export const useVisualPreferences = () => visualPreferences;
