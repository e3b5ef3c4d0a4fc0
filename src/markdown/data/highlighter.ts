import { all, common, createLowlight } from 'lowlight';
import { LONGEST_HIGHLIGHT } from './codeLanguage';

/* Large: whoever needs it loads it with `import()`. */

const lowlight = createLowlight(common);

export const isKnownLanguage = (name: string) => lowlight.registered(name) || Object.hasOwn(all, name);

/** How long highlighting may hold the app up at a stretch. What comes after that stays plain. */
const BUDGET_MS = 300;

let spentMs = 0;

/** The parts of a code; nothing when they can't be told, or not in time. */
export function highlight(language: string, code: string) {
  if (code.length > LONGEST_HIGHLIGHT || spentMs > BUDGET_MS) return null;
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
