/** The keyboard for numbers with fractions. On Android, it also has a minus. */
export const numberKeyboard = 'numeric' as const;
