/*
 * Checks on short samples which pages are taken to need scripts, including links that disguise
 * their "javascript:".
 */
import type { ArtifactType } from '../artifactType';
import { runsScripts } from './runsScripts';

// An "&" in a link counts only if the address doesn't begin like a usual one, so "/a?b=c&d=e#f"
// passes while "&#106;avascript&colon;" doesn't. For types other than HTML and SVG, the code
// doesn't matter.
test.each<[ArtifactType, string, boolean]>([
  [
    'html',
    '<h1 class="one">On = off</h1><a href="/a?b=c&d=e#f">a</a><a href="https://a.example?b&c">b</a>',
    false,
  ],
  ['html', '<p>Tom &amp; Jerry</p><img src="/api/attachments/file?a=1&amp;b=2" alt="R&D">', false],
  ['html', '<SCRIPT src=x></SCRIPT>', true],
  ['html', '<img src=x\nonerror = "steal()">', true],
  ['html', '<svg/onload=steal()>', true],
  ['html', '<a href="java\nscript:steal()">a</a>', true],
  ['html', '<a href=" &#106;avascript&colon;steal()">a</a>', true],
  ['svg', '<svg><a><animate attributeName=href values=javascript:steal() /></a></svg>', true],
  ['svg', '<svg viewBox="0 0 1 1"><use href="#boat"/></svg>', false],
  ['react', 'export default () => null', true],
  ['mermaid', 'graph TD; a["A boat"]', true],
])('a page of the type %s from %j runs scripts: %s', (type, code, expected) =>
  expect(runsScripts(type, code)).toBe(expected),
);
