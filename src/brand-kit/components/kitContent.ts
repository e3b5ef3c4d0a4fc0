/** The layout that the kit's screen and its editors have in common. */
export const kitContent = { gap: 20, padding: 16, paddingBottom: 32 };
