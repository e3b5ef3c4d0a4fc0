/** How the kit and its editors lay out their content. */
export const kitContent = { gap: 20, padding: 16, paddingBottom: 32 };
