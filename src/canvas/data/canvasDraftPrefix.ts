/** The prefix of the keys under which the device stores the canvas drafts of chats. */
export const CANVAS_DRAFTS = 'marrowtide-canvas-state';
