/** A chat's draft lies on the device under this and the chat's id. */
export const CANVAS_DRAFT_PREFIX = 'marrowtide-canvas-state:';
