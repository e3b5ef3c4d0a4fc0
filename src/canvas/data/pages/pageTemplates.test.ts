/*
 * Checks the strings that the page builders return, without opening a page in a browser. The first
 * group downloads each listed library and compares its hash with the pinned one, so it needs a
 * network. The others pass short samples to the builders and look at the order of the inserted
 * parts, the chosen background and the limits for diagrams.
 */
import { createHash } from 'node:crypto';
import { libraryUrl, PAGE_LIBRARIES } from './pageLibraries';
import {
  buildHtmlTemplate,
  buildMermaidTemplate,
  buildReactTemplate,
  buildSvgTemplate,
} from './pageTemplates';

test.each(['react', 'reactDom', 'babel', 'mermaid'] as const)(
  'the URL and the hash of %s are those of its package',
  async (name) => {
    const bytes = Buffer.from(await (await fetch(libraryUrl(name))).arrayBuffer());
    expect(`sha384-${createHash('sha384').update(bytes).digest('base64')}`).toBe(
      PAGE_LIBRARIES[name].integrity,
    );
  },
);

test('the extra head is inserted unchanged, and never into a <header>', () => {
  // In a replacement string, "$&" would become the matched `<head id=a>` tag. The flag `s` lets
  // the dot cross the line breaks within the styles and scripts.
  expect(buildHtmlTemplate('<html dir="rtl"><head id=a></head>', false, '$&')).toMatch(
    /^<html dir="rtl"><head id=a><style>.*<\/script>\$&<style/s,
  );
});

test.each(['<!doctype html>', '<!doctype html><html dir="rtl">'])(
  'a page that begins with %s and has no head gets the same content first',
  (start) => {
    // `<header>` begins with the letters of `<head>`, so a looser search would insert the styles
    // into it.
    const page = buildHtmlTemplate(`${start}<header></header>`, false, 'MORE');
    expect(page.startsWith(`${start}<style>`)).toBe(true);
    expect(page).toMatch(/localStorage.*MORE.*<header><\/header>$/s);
  },
);

const [DARK, LIGHT] = ['background: #0c0a09', 'background: #ffffff'];

// The values "none", "inherit" and "currentColor" don't count as colours of the code's own, so
// such samples stay dark.
test.each([
  [buildHtmlTemplate, '<p style="background: none; color: inherit">Plain</p>', DARK],
  [buildHtmlTemplate, '<html><style>td { background: white }</style>', LIGHT],
  [buildHtmlTemplate, '<main class="p-4 bg-white">', LIGHT],
  [buildReactTemplate, "export default () => <p style={{ backgroundColor: '#eee' }} />", LIGHT],
  [buildSvgTemplate, '<svg fill="none" stroke="currentColor"><path d="M0 0h9" /></svg>', DARK],
  [buildSvgTemplate, '<svg><path d="M0 0h9" stroke="#000" /></svg>', LIGHT],
  [buildMermaidTemplate, 'graph TD; a-->b', DARK],
  [buildMermaidTemplate, 'graph TD; a-->b; style a fill:#ff9', LIGHT],
])('in dark mode, %p gives %s its background', (build, code, ground) => {
  expect(build(code, true)).toContain(ground);
});

// A diagram opens automatically, even if a text by somebody else has asked for it.
test('a diagram may neither run a script nor load pictures, videos or sound', () =>
  expect(buildMermaidTemplate('graph TD; a-->b', false)).toMatch(
    /img-src data:; media-src 'none'".*securityLevel: 'strict'/s,
  ));
