/** The one width of what is read: screens, their headers, the chat and documents. Wider windows leave the sides free. */
export const column = { width: '100%', maxWidth: 760, alignSelf: 'center' } as const;
