/**
 * A browser opens windows and choosers, and touches the clipboard, only while it answers a press. In Safari's engine
 * that lasts through a promise's next step or a short timer, and ends with a request, an effect of React, or a message
 * over a port. So begin at once, and give what must be waited for as a promise.
 */
export const needsThePress: boolean = true;
