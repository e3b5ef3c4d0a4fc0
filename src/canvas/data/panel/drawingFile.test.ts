/** @jest-environment jsdom */
import { drawingFile } from './drawingFile';

const SVG = 'xmlns="http://www.w3.org/2000/svg"';

/**
 * An XML parser is strict: a bare "&" or an undeclared `xlink` prefix is an error to it.
 */
const readAsXml = (file: string) => new DOMParser().parseFromString(file, 'image/svg+xml').documentElement;

test.each([
  ['<svg aria-label="R&D"><text>Q&A; a < 5&nbsp;&mdash; &lt;b&#62;</text></svg>', 'Q&A; a < 5\u00A0— <b>'],
  ['<!-- An <svg> --><svg><svg><use xlink:href="#a?b&c"/></svg>x</svg>', 'x'],
])('%s is a drawing to other programs, too', (svg, text) => {
  const { namespaceURI, textContent } = readAsXml(drawingFile(svg));
  expect([namespaceURI, textContent]).toEqual(['http://www.w3.org/2000/svg', text]);
});

// The quoted ">" in `id` doesn't end the tag, so the namespace after it is still found. Without
// the early return for entities, "&at;" would become "&amp;at;".
test.each([
  `<?xml version="1.0"?><?style a&b?><!-- R&D <svg> --><svg id="a > b" ${SVG}>&amp;<![CDATA[a && b < c]]><svg/></svg>`,
  `<!DOCTYPE svg [ <!ENTITY at "http://www.w3.org/2000/svg"> ]><svg xmlns="&at;"/>`,
])('%s stays as it is', (svg) => expect(drawingFile(svg)).toBe(svg));
