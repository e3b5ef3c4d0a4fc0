/** The device stores the canvas drafts of chats under keys with this prefix. */
export const CANVAS_DRAFTS = 'marrowtide-canvas-state';
