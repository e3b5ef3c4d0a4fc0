import { all, common, createLowlight } from 'lowlight';

/* Large: whoever needs it loads it with `import()`. */

const lowlight = createLowlight(common);

export const isKnownLanguage = (name: string) => lowlight.registered(name) || Object.hasOwn(all, name);

/** The parts of a code; nothing when they can't be told. */
export function highlight(language: string, code: string) {
  try {
    const grammar = lowlight.registered(language) ? undefined : all[language];
    if (grammar) lowlight.register(language, grammar);
    return lowlight.highlight(language, code);
  } catch (error) {
    console.warn(`Could not highlight ${language}:`, error);
    return null;
  }
}
