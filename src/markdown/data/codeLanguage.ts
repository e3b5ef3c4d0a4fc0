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

/** The highlighter's name for a language, behind which a file may be named: "js title=a.js". Nothing for none. */
export function normalizeLanguage(language: string | undefined) {
  const name = /[\w+#.-]+/.exec(language?.toLowerCase() ?? '')?.[0];
  if (!name) return undefined;
  return lookUp(aliases, name) ?? name;
}

/** Some grammars take the square of a code's length, so longer code is highlighted piece by piece. */
export const LONGEST_HIGHLIGHT = 8000;
