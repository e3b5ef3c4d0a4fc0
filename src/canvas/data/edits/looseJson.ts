import { parseJson } from '@/services/parse';

/** Parses JSON as models write it, with line breaks in strings and trailing commas. */
export const parseLooseJson = (text: string) =>
  parseJson(text.trim()) ?? parseJson(repairJsonSyntax(text.trim()));

const ESCAPES: Record<string, string> = { '\n': '\\n', '\t': '\\t', '\r': '' };

function repairJsonSyntax(text: string) {
  const closingBracket = /\s*[}\]]/y;
  let repaired = '';
  let isInString = false;
  for (let index = 0; index < text.length; index++) {
    const character = text.charAt(index);
    closingBracket.lastIndex = index + 1;
    if (character === '"') isInString = !isInString;
    if (isInString && character === '\\') repaired += character + text.charAt(++index);
    else if (isInString) repaired += ESCAPES[character] ?? character;
    // Leaves out a comma before a closing bracket.
    else if (character !== ',' || !closingBracket.test(text)) repaired += character;
  }
  return repaired;
}

/** Whether a text was escaped twice, and so has "\n" in place of each line break. */
export function isOverEscapedContent(text: string): boolean {
  if (text.includes('\n') || (text.match(/\\[nrt"\\]/g)?.length ?? 0) < 3) return false;
  const decoded = parseJson(`"${text}"`);
  return typeof decoded === 'string' && decoded.includes('\n');
}
