/**
 * The canvas's code, which runs when it is first asked for: the home has no use for it. Unlike a `lazyModule` it
 * answers at once, since neither a send nor a delivered document may wait for a script, or be lost with it.
 */
export const canvasCode = {
  store: (): typeof import('@/canvas/stores/chatCanvas') => require('@/canvas/stores/chatCanvas'),
  edits: (): typeof import('@/canvas/data/edits/editRuntime') => require('@/canvas/data/edits/editRuntime'),
  modal: (): typeof import('@/canvas/components/CanvasModal') => require('@/canvas/components/CanvasModal'),
};
