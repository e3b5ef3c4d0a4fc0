import type { ArtifactType } from '../artifactType';

/** A link may hide its "javascript:" behind "&#106;avascript&colon;" or a line's end. */
const SCRIPT =
  /<(?:script|animate|set)\b|[\s"'/]on[a-z]+\s*=|href\s*=\s*["']?(?!\s*(?:https?:|mailto:|tel:|[#/?]))[^"'>]*[:&]/i;

/** Whether a page needs scripts of its own. This only guesses, so any other page is shown under a policy that forbids them. */
export const runsScripts = (type: ArtifactType, code: string) =>
  (type !== 'html' && type !== 'svg') || SCRIPT.test(code);
