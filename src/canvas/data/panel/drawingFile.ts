import { DomUtils, parseDocument } from 'htmlparser2';

/** What XML passes over, where a drawing begins, and the signs "<" and "&" where they mean only themselves. */
const PLACES =
  /<!--[\s\S]*?(?:-->|$)|<!\[CDATA\[[\s\S]*?(?:\]\]>|$)|<[!?][^>]*|<svg(?=[\s>])|<(?![\w/])|&(?!(?:amp|lt|gt|quot|apos|#\w+);)(?:\w+;)?/g;

/**
 * Here a drawing is shown as HTML, to which "R&D", "&nbsp;" and a missing namespace are fine. Other programs read its
 * file as XML, and show an error instead.
 */
export function drawingFile(svg: string): string {
  // A drawing program's own, which gives its names a meaning.
  if (svg.includes('<!ENTITY')) return svg;
  let isOpen = false;
  return svg.replace(PLACES, (place, start: number) => {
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
