import type { ArtifactType } from '../artifactType';

/** A link may hide its "javascript:" as "&#106;avascript&colon;", or by a line break. */
const SCRIPT =
  /<(?:script|animate|set)\b|[\s"'/]on[a-z]+\s*=|href\s*=\s*["']?(?!\s*(?:https?:|mailto:|tel:|[#/?]))[^"'>]*[:&]/i;

/** Guesses whether a page needs scripts. All others get a policy that forbids them. */
export const runsScripts = (type: ArtifactType, code: string) =>
  (type !== 'html' && type !== 'svg') || SCRIPT.test(code);
