/*
 * Times how long one patch takes on a text of a million characters: 20,000 lines of 49 characters,
 * each with a line break. The patch inserts 100 lines. All inputs are built once on import, so the
 * measured time holds only the patching and the check of its result.
 */
import { applyPatch, createPatch } from 'diff';
import { applyCanvasUpdate } from '@/canvas/data/edits/applyCanvasUpdate';
import type { App } from './apps';

const lines = Array.from({ length: 20_000 }, (_, index) => `Line ${index} of the logbook `.padEnd(49, '.'));
const before = `${lines.join('\n')}\n`;
const after = `${lines.map((line, index) => (index % 200 === 100 ? `${line}\nA new line` : line)).join('\n')}\n`;
const patch = createPatch('logbook', before, after);

/** Returns the time in microseconds. Compares with the package `diff` instead of a bare app. */
export function timePatching({ isBare }: App) {
  const start = performance.now();
  const text = isBare
    ? applyPatch(before, patch)
    : applyCanvasUpdate(before, `[CANVAS_PATCH]\n${patch}`).newCode;
  if (text !== after) throw new Error('The patch was not applied.');
  return (performance.now() - start) * 1000;
}
