/** What makes a pressable picture known as one. */
export const imageButton = { accessibilityRole: 'imagebutton' } as const;
