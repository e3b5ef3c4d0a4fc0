const OPENS_OR_CLOSES =
  /\\begin\{(?<name>\w+\*?)\}|\\end\{\w+\*?\}|\\left(?![a-z]).|\\right(?![a-z]).|\\[dt]?frac\{|\\.|[{}]/g;

/** Adds the closing brackets that are missing in a formula: "\frac{1}{2" becomes "\frac{1}{2}". */
export function completeFormula(tex: string) {
  const begun = tex.replace(/(?:\\(?:left|right)?|[_^\s])+$/, '');
  const ends: string[] = [];
  let last = '';
  for (const { 0: part, index, groups } of begun.matchAll(OPENS_OR_CLOSES)) {
    if (groups?.name) ends.push(`\\end{${groups.name}}`);
    else if (part.startsWith('\\left')) ends.push('\\right.');
    // A fraction needs two arguments.
    else if (part.endsWith('frac{')) ends.push('}{}');
    else if (part === '{') ends.push('}');
    else if (/^(?:\}|\\end|\\right)/.test(part)) last = ends.pop() ?? '';
    if (part === '}' && last === '}{}' && index === begun.length - 1) ends.push('{}');
  }
  return begun + ends.reverse().join('');
}
