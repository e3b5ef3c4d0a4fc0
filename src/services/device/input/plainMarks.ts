/** Returns the text of a field with source code as the user has typed it. Only iOS changes it. */
export const withPlainMarks = (_before: string, after: string) => after;
