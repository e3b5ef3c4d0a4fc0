import { pauseAllPlayers } from '../media/playing';
import type { CallAudio } from './callAudio.types';

let isInCall = false;

/** Browsers set up the audio themselves, and report no interruptions to the page. */
export const callAudio: CallAudio = {
  async enter() {
    if (!isInCall) pauseAllPlayers();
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
