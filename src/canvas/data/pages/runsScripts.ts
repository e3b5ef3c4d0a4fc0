import type { ArtifactType } from '../artifactType';

/** A link may hide its "javascript:" behind "&#106;avascript&colon;" or a line's end. */
const SCRIPT =
  /<(?:script|animate|set)\b|[\s"'/]on[a-z]+\s*=|href\s*=\s*["']?(?!\s*(?:https?:|mailto:|tel:|[#/?]))[^"'>]*[:&]/i;

/** A document's diagrams are pages of their own. */
const DIAGRAM = /^[ >]*(?:```|~~~)\s*(?:mermaid|mmd)/im;

/** Whether what is drawn from this code may run scripts of its own. In doubt it does. */
export function runsScripts(type: ArtifactType, code: string) {
  if (type === 'react' || type === 'javascript' || type === 'python') return true;
  return type !== 'code' && SCRIPT.test(code) && (type !== 'markdown' || DIAGRAM.test(code));
}
