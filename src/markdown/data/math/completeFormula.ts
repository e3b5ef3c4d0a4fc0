const OPENS_OR_CLOSES =
  /\\begin\{(?<name>\w+\*?)\}|\\end\{\w+\*?\}|\\left(?![a-z]).|\\right(?![a-z]).|\\[dt]?frac\{|\\.|[{}]/g;

/** Adds the closing brackets that are missing in a formula: "\frac{1}{2" becomes "\frac{1}{2}". */
export function completeFormula(tex: string) {
  const start = tex.replace(/(?:\\(?:left|right)?|[_^\s])+$/, '');
  const missing: string[] = [];
  let lastClosed = '';
  for (const { 0: part, index, groups } of start.matchAll(OPENS_OR_CLOSES)) {
    if (groups?.name) missing.push(`\\end{${groups.name}}`);
    else if (part.startsWith('\\left')) missing.push('\\right.');
    // A fraction needs two arguments.
    else if (part.endsWith('frac{')) missing.push('}{}');
    else if (part === '{') missing.push('}');
    else if (/^(?:\}|\\end|\\right)/.test(part)) lastClosed = missing.pop() ?? '';
    if (part === '}' && lastClosed === '}{}' && index === start.length - 1) missing.push('{}');
  }
  return start + missing.reverse().join('');
}
