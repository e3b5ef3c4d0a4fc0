/**
 * Copies a text. Rejects if the system refuses.
 *
 * Browsers only accept a text directly on a press. If something must be checked first, pass it as `permission`, which
 * must never reject. If it resolves to false, nothing is copied, and the result is false.
 */
export type CopyText = (text: string, permission?: Promise<boolean>) => Promise<boolean>;
