/**
 * Browsers open tabs and file pickers, and use the clipboard, only during a user's press. So call such a function at
 * once, and pass it a promise of what must be loaded first.
 *
 * In WebKit the press outlasts a resolved promise or a short timer, but not a request, a React effect or a message over
 * a port.
 */
export const mustActDuringPress: boolean = true;
