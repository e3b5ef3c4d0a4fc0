import { DomUtils, parseDocument } from 'htmlparser2';

/**
 * Matches each "<" and "&" that is meant as text, and the beginning of a drawing. Also matches comments and the like as
 * a whole, so that nothing inside them is changed.
 */
const XML_TOKENS =
  /<!--[\s\S]*?(?:-->|$)|<!\[CDATA\[[\s\S]*?(?:\]\]>|$)|<[!?][^>]*|<svg(?=[\s>])|<(?![\w/])|&(?!(?:amp|lt|gt|quot|apos|#\w+);)(?:\w+;)?/g;

/**
 * Turns a drawing into a valid XML file. The app shows it as HTML, in which "R&D", "&nbsp;" and a missing namespace are
 * fine. Other programs read the file as XML, and would show an error.
 */
export function toSvgFile(svg: string): string {
  // A file with its own entities comes from a drawing program, and needs them as they are.
  if (svg.includes('<!ENTITY')) return svg;
  let isOpen = false;
  return svg.replace(XML_TOKENS, (place, start: number) => {
    if (/^<[!?]/.test(place)) return place;
    if (place !== '<svg') return escapeXml(DomUtils.textContent(parseDocument(place)));
    const added = isOpen ? '' : missingNamespaces(svg.slice(start));
    isOpen = true;
    return place + added;
  });
}

const escapeXml = (text: string) => text.replaceAll('&', '&amp;').replaceAll('<', '&lt;');

function missingNamespaces(drawing: string) {
  const [tag = ''] = /^(?:"[^"]*"|'[^']*'|[^"'>])*/.exec(drawing) ?? [];
  const isLinked = drawing.includes(' xlink:') && !drawing.includes('xmlns:xlink');
  return (
    (/\sxmlns\s*=/.test(tag) ? '' : ' xmlns="http://www.w3.org/2000/svg"') +
    (isLinked ? ' xmlns:xlink="http://www.w3.org/1999/xlink"' : '')
  );
}
