/**
 * Copies a text. Rejects if the system refuses, as browsers may. They only accept a text directly on a press, so if
 * something must be checked first, pass it as `isAllowed`, which must never reject. If that resolves to false, nothing
 * is copied, and so does this.
 */
export type CopyText = (text: string, isAllowed?: Promise<boolean>) => Promise<boolean>;
