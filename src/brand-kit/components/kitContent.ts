/** The padding and gaps that the brand kit's screen and its editors share. */
export const kitContent = { gap: 20, padding: 16, paddingBottom: 32 };
