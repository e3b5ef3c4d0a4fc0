import { lookUp } from '@/services/parse';

const aliases: Record<string, string | undefined> = {
  js: 'javascript',
  jsx: 'javascript',
  ts: 'typescript',
  tsx: 'typescript',
  py: 'python',
  rb: 'ruby',
  sh: 'bash',
  shell: 'bash',
  zsh: 'bash',
  yml: 'yaml',
  md: 'markdown',
  objc: 'objectivec',
  'c++': 'cpp',
  'c#': 'csharp',
  cs: 'csharp',
  kt: 'kotlin',
  rs: 'rust',
  tf: 'hcl',
  docker: 'dockerfile',
  html: 'xml',
  svg: 'xml',
};

/**
 * Returns the highlighter's name for a language: "javascript" for "JS title=a.js". Other names are only put in lower
 * case.
 */
export function normalizeLanguage(language: string | undefined) {
  const name = /[\w+#.-]+/.exec(language?.toLowerCase() ?? '')?.[0];
  if (!name) return undefined;
  return lookUp(aliases, name) ?? name;
}

/** Longer code is highlighted in pieces, because some grammars take quadratic time. */
export const MAX_UNSPLIT_LENGTH = 8000;
