import type { CallAudio } from './callAudio.types';

/** A browser keeps its sound to itself, and tells a page of no interruption. */
export const callAudio: CallAudio = {
  enter: async () => true,
  reassert: async () => {},
  leave: async () => {},
  onInterruption: () => () => {},
  onRouteChange: () => () => {},
};
