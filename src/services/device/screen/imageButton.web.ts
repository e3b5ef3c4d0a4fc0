/** Browsers know no more of a pressable picture than that it is a button. */
export const imageButton = { role: 'button' } as const;
