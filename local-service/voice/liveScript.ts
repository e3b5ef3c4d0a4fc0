import { join } from 'node:path';
import { findExports } from '../core/findExports';
import type { Fields } from '../core/read';

/** What the model answers: words of the user, spoken or typed, or something that the app wants it to say. */
export type Cue = { from: 'user' | 'app'; text: string };

export type Stage = {
  instruction: string;
  /** The names of the functions that the app has declared. */
  tools: string[];
  /** Calls one of them, and waits for the app's answer. */
  callTool: (name: string, args: Fields) => Promise<Fields>;
  /** Pictures of the camera or the screen, so far. */
  frames: () => number;
};

/** One kind of call. A file in `voice/scripts/` with one as its default export is all there is to add. */
export type LiveScript = {
  /** A call gets this script when it declares this tool. The one without is for all other calls. */
  forTool?: string;
  /** What is "heard", whatever is said: one line for each time that the user speaks. */
  heard: string[];
  /** Made once for a call, and kept through its reconnects. The function that it gives makes the model's words. */
  begin: () => (cue: Cue, stage: Stage) => string | Promise<string>;
};

const scripts = findExports<LiveScript>(join(__dirname, 'scripts'));

export function chooseScript(tools: string[]): LiveScript {
  const script =
    scripts.find(({ forTool }) => forTool && tools.includes(forTool)) ??
    scripts.find(({ forTool }) => !forTool);
  if (!script) throw new Error('There is no script for ordinary calls');
  return script;
}
