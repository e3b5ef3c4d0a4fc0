import { DomUtils, parseDocument } from 'htmlparser2';

/**
 * Finds "<svg", each "<" or "&" that is meant as text, and entities that XML lacks, such as "&nbsp;". Also matches
 * whole comments and the like, to skip them.
 */
const XML_TOKENS =
  /<!--[\s\S]*?(?:-->|$)|<!\[CDATA\[[\s\S]*?(?:\]\]>|$)|<[!?][^>]*|<svg(?=[\s>])|<(?![\w/])|&(?!(?:amp|lt|gt|quot|apos|#\w+);)(?:\w+;)?/g;

/**
 * Turns a drawing into valid XML. As HTML, it may contain "R&D" or "&nbsp;" and lack a namespace, which other programs
 * would refuse.
 */
export function toSvgFile(svg: string): string {
  // Drawing programs define their own entities, such as "&ns_svg;", which have to stay.
  if (svg.includes('<!ENTITY')) return svg;
  let hasRoot = false;
  return svg.replace(XML_TOKENS, (token, start: number) => {
    if (/^<[!?]/.test(token)) return token;
    // Read as HTML, "&nbsp;" becomes its character, which XML can contain. "<" and "&" are escaped again.
    if (token !== '<svg') return escapeXml(DomUtils.textContent(parseDocument(token)));
    const added = hasRoot ? '' : missingNamespaces(svg.slice(start));
    hasRoot = true;
    return token + added;
  });
}

const escapeXml = (text: string) => text.replaceAll('&', '&amp;').replaceAll('<', '&lt;');

function missingNamespaces(drawing: string) {
  // A value in quotes may contain ">".
  const [openingTag = ''] = /^(?:"[^"]*"|'[^']*'|[^"'>])*/.exec(drawing) ?? [];
  const usesXlink = drawing.includes(' xlink:') && !drawing.includes('xmlns:xlink');
  return (
    (/\sxmlns\s*=/.test(openingTag) ? '' : ' xmlns="http://www.w3.org/2000/svg"') +
    (usesXlink ? ' xmlns:xlink="http://www.w3.org/1999/xlink"' : '')
  );
}
