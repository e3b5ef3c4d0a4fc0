/** The width of screens, their headers, the chat and documents. */
export const centredColumn = { width: '100%', maxWidth: 760, alignSelf: 'center' } as const;
