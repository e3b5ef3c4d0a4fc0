/** The keyboard for numbers with fractions. On iPhones, "numeric" has only the digits. */
export const numberKeyboard = 'decimal-pad' as const;
