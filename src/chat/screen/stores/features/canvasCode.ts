/**
 * Loads the canvas's code when it is first used, as the home screen doesn't need it. Unlike a `lazyModule`, this is
 * synchronous: a message that is sent mustn't wait for a script.
 */
export const canvasCode = {
  store: (): typeof import('@/canvas/stores/chatCanvas') => require('@/canvas/stores/chatCanvas'),
  edits: (): typeof import('@/canvas/data/edits/editRuntime') => require('@/canvas/data/edits/editRuntime'),
  modal: (): typeof import('@/canvas/components/CanvasModal') => require('@/canvas/components/CanvasModal'),
};
