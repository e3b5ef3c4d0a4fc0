/**
 * Fails when the system refuses the text, as a browser may. That takes one only within the press, so what must be asked
 * first comes as `isAllowed`, which never fails. False when it says no: then nothing is copied.
 */
export type CopyText = (text: string, isAllowed?: Promise<boolean>) => Promise<boolean>;
