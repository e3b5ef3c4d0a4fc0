import { join } from 'node:path';
import { findExports } from '../core/findExports';
import type { Fields } from '../core/read';

/** What the simulated model responds to: the user's words, or a text from the app. */
export type Cue = { from: 'user' | 'app'; text: string };

export type LiveCall = {
  instruction: string;
  /** The names of the functions that the model can call. */
  tools: string[];
  callTool: (name: string, args: Fields) => Promise<Fields>;
  /** Counts the pictures that have arrived from the camera or the screen. */
  pictureCount: () => number;
};

/** The simulated model's script for one kind of call. Each file in `voice/scripts/` exports one by default. */
export type LiveScript = {
  /** The script is for calls in which the app declares this tool. Without a tool, it is for all others. */
  forTool?: string;
  /** Each time the user speaks, the next of these lines is "heard", whatever they say. */
  linesToHear: string[];
  /** Not called again when the call reconnects. The returned function writes the model's answers. */
  begin: () => (cue: Cue, call: LiveCall) => string | Promise<string>;
};

const scripts = findExports<LiveScript>(join(__dirname, 'scripts'));

export function chooseScript(tools: string[]): LiveScript {
  const script =
    scripts.find(({ forTool }) => forTool && tools.includes(forTool)) ??
    scripts.find(({ forTool }) => !forTool);
  if (!script) throw new Error('There is no script for ordinary calls');
  return script;
}
