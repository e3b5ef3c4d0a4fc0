import type { LiteElement } from 'mathjax-full/js/adaptors/lite/Element.js';
import type { LiteAdaptor } from 'mathjax-full/js/adaptors/liteAdaptor.js';

/**
 * MathJax puts each letter of a formula into several nested groups, each of which is a view on phones. This module
 * joins most letters and lines into a single path, which is drawn many times faster.
 */

type Place = { x: number; y: number; scaleX: number; scaleY: number };

const TRANSFORM = /(translate|scale)\(([-\d.]+)(?:,\s*([-\d.]+))?\)\s*/g;

/** Applies an SVG transform to a position. Returns null if the transform does more than move and scale. */
function applyTransform({ x, y, scaleX, scaleY }: Place, transform: string): Place | null {
  if (transform.replace(TRANSFORM, '')) return null;
  const place = { x, y, scaleX, scaleY };
  for (const [, kind, first, second] of transform.matchAll(TRANSFORM)) {
    const horizontal = Number(first);
    const vertical = Number(second ?? (kind === 'scale' ? first : 0));
    if (kind === 'scale') {
      place.scaleX *= horizontal;
      place.scaleY *= vertical;
    } else {
      place.x += horizontal * place.scaleX;
      place.y += vertical * place.scaleY;
    }
  }
  return place;
}

/** Moves and scales a path such as "M0 10H5V2Z". MathJax only uses absolute coordinates. */
const movePath = (shape: string, { x, y, scaleX, scaleY }: Place) =>
  shape.replace(/([A-Z])([^A-Z]*)/g, (_, command: string, numbers: string) => {
    // "V" has only heights, "H" has none, and all others have pairs of x and y.
    const moved = (numbers.match(/-?[\d.]+/g) ?? []).map((number, at) => {
      const isHeight = command === 'V' || (command !== 'H' && at % 2 === 1);
      return Math.round(isHeight ? Number(number) * scaleY + y : Number(number) * scaleX + x);
    });
    return command + moved.join(' ');
  });

/** `applyTransform` reads the transform. Of the "data-" attributes, only those of a table's lines and frame matter. */
const isIgnored = (name: string) => /^(?:transform|data-(?!line|frame).*)$/.test(name);

export function joinShapes(adaptor: LiteAdaptor, drawing: LiteElement): string {
  const shapes: string[] = [];
  const others: string[] = [];

  function add(node: LiteElement, parentPlace: Place) {
    const attributes = adaptor.allAttributes(node).filter(({ name }) => !isIgnored(name));
    const names = attributes.map(({ name }) => name).join(' ');
    const place = applyTransform(parentPlace, adaptor.getAttribute(node, 'transform') ?? '');
    const kind = adaptor.kind(node);
    if (place && kind === 'g' && !names) {
      for (const child of adaptor.childNodes(node)) add(child as LiteElement, place);
    } else if (place && kind === 'path' && names === 'd') {
      shapes.push(movePath(adaptor.getAttribute(node, 'd'), place));
    } else if (place && kind === 'rect' && names === 'width height x y') {
      // MathJax writes these attributes in this order.
      const [width = 0, height = 0, x = 0, y = 0] = attributes.map(({ value }) => Number(value));
      // Draws the rectangle in the same direction as the outlines of letters. Otherwise there would be holes where they
      // overlap.
      shapes.push(movePath(`M${x} ${y + height}H${x + width}V${y}H${x}Z`, place));
    } else {
      // `outerHTML` includes the node's own transform.
      const { x, y, scaleX, scaleY } = parentPlace;
      const markup = adaptor.outerHTML(node);
      // Formulas can contain pictures, and addresses in colours, as in "\color{url(https://a.example)}".
      if (/href=|="[^"]*(?:[/\\]|url\(|image-set)/i.test(markup))
        throw new Error('A formula must not load anything');
      others.push(`<g transform="translate(${x},${y}) scale(${scaleX},${scaleY})">${markup}</g>`);
    }
  }

  // Fonts measure heights upwards, so the group with the letters (`content`) turns them over. Its children are added
  // without it, so `scaleY` does that instead.
  const [content] = adaptor.childNodes(drawing) as LiteElement[];
  for (const child of content ? adaptor.childNodes(content) : []) {
    add(child as LiteElement, { x: 0, y: 0, scaleX: 1, scaleY: -1 });
  }
  const look = 'fill="currentColor" stroke="currentColor" stroke-width="0"';
  const attributes = adaptor.allAttributes(drawing).map(({ name, value }) => ` ${name}="${value}"`);
  return `<svg${attributes.join('')}><g ${look}>${others.join('')}<path d="${shapes.join('')}"/></g></svg>`;
}
