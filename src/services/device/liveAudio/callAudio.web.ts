import { silencePlayers } from '../media/playing';
import type { CallAudio } from './callAudio.types';

let isInCall = false;

/** A browser keeps its sound to itself, and tells a page of no interruption. */
export const callAudio: CallAudio = {
  async enter() {
    if (!isInCall) silencePlayers();
    isInCall = true;
    return true;
  },
  reassert: async () => {},
  async leave() {
    isInCall = false;
  },
  onInterruption: () => () => {},
  onRouteChange: () => () => {},
};
