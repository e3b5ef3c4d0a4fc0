/**
 * Runs the canvas's code when it is first used, as the home screen doesn't need it. Unlike with a `lazyModule`, its
 * script is loaded with the screen: a message that is sent mustn't wait for it.
 */
export const canvasCode = {
  store: (): typeof import('@/canvas/stores/chatCanvas') => require('@/canvas/stores/chatCanvas'),
  edits: (): typeof import('@/canvas/data/edits/editRuntime') => require('@/canvas/data/edits/editRuntime'),
  modal: (): typeof import('@/canvas/components/CanvasModal') => require('@/canvas/components/CanvasModal'),
};
