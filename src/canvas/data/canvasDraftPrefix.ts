/** What the device keeps of the drafts of chats lies under names that begin with this. */
export const CANVAS_DRAFTS = 'marrowtide-canvas-state';
