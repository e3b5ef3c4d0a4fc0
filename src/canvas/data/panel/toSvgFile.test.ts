/** @jest-environment jsdom */
import { toSvgFile } from './toSvgFile';

const SVG = 'xmlns="http://www.w3.org/2000/svg"';

/**
 * Malformed XML gives a `parsererror` root in another namespace, so comparing the namespace below
 * also proves that the file parses.
 */
const readAsXml = (file: string) => new DOMParser().parseFromString(file, 'image/svg+xml').documentElement;

test.each([
  ['<svg aria-label="R&D"><text>Q&A; a < 5&nbsp;&mdash; &lt;b&#62;</text></svg>', 'Q&A; a < 5\u00A0— <b>'],
  ['<!-- An <svg> --><svg><svg><use xlink:href="#a?b&c"/></svg>x</svg>', 'x'],
])('%s becomes a valid SVG file', (svg, text) => {
  const { namespaceURI, textContent } = readAsXml(toSvgFile(svg));
  expect([namespaceURI, textContent]).toEqual(['http://www.w3.org/2000/svg', text]);
});

// The first file has "&", "<" and "<svg" where XML allows them, and a ">" in quotes before its
// namespace. The second gets its namespace from an entity.
test.each([
  `<?xml version="1.0"?><?style a&b?><!-- R&D <svg> --><svg id="a > b" ${SVG}>&amp;<![CDATA[a && b < c]]><svg/></svg>`,
  `<!DOCTYPE svg [ <!ENTITY at "http://www.w3.org/2000/svg"> ]><svg xmlns="&at;"/>`,
])('%s stays as it is', (svg) => expect(toSvgFile(svg)).toBe(svg));
