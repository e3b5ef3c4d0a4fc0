import { all, common, createLowlight } from 'lowlight';
import { MAX_UNSPLIT_LENGTH } from './codeLanguage';

/** This module is large, so load it with `import()`. */

const lowlight = createLowlight(common);

export const isKnownLanguage = (name: string) => lowlight.registered(name) || Object.hasOwn(all, name);

/** How long highlighting may block the app at a time. Further code stays without colours. */
const BUDGET_MS = 300;

let spentMs = 0;

/** Returns null if highlighting is impossible or takes too long. */
export function highlight(language: string, code: string) {
  if (code.length > MAX_UNSPLIT_LENGTH || spentMs > BUDGET_MS) return null;
  // This timer runs as soon as the app is no longer blocked.
  if (spentMs === 0)
    setTimeout(() => {
      spentMs = 0;
    });
  const start = performance.now();
  try {
    const grammar = lowlight.registered(language) ? undefined : all[language];
    if (grammar) lowlight.register(language, grammar);
    return lowlight.highlight(language, code);
  } catch (error) {
    console.warn(`Could not highlight ${language}:`, error);
    return null;
  } finally {
    spentMs += performance.now() - start;
  }
}
