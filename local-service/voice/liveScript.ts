import { join } from 'node:path';
import { findExports } from '../core/findExports';
import type { Fields } from '../core/read';

/** What the simulated model responds to: the user's words, or a text from the app. */
export type Cue = { from: 'user' | 'app'; text: string };

/** What a script can use during a call. */
export type LiveCall = {
  instruction: string;
  /** The names of the functions that the app has declared. */
  tools: string[];
  /** Calls one of these functions, and waits for the app's result. */
  callTool: (name: string, args: Fields) => Promise<Fields>;
  /** Counts the pictures that have arrived from the camera or the screen. */
  pictureCount: () => number;
};

/**
 * The script of the simulated model for one kind of call. To add one, create a file in `voice/scripts/` that exports it
 * by default.
 */
export type LiveScript = {
  /** The script is for calls in which the app declares this tool. Without a tool, it is for all others. */
  forTool?: string;
  /** The lines that are "heard", whatever the user says: one line each time that they speak. */
  linesToHear: string[];
  /**
   * Called once for each call, and not again when the call reconnects. The returned function writes the model's
   * answers.
   */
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
