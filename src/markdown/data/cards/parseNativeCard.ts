/*
 * Turns the simple HTML of a card into a tree of plain nodes: text, and elements with known tags,
 * classes, icons, percentages and links. `parseNativeCard` tidies the raw text, has htmlparser2
 * parse it, and passes the result to `readNodes`, which copies what the lists above it allow and
 * leaves out the rest. A body that can't be used gives an empty list instead of an error.
 */
import { DomUtils, parseDocument } from 'htmlparser2';

/** The classes of a card: a small summary in a reply, such as a weather forecast, written as simple HTML. */
export const CARD_CLASS_VOCABULARY = {
  'mt-card': 'the card itself',
  'mt-evidence': 'added to a card that sums up evidence',
  'mt-finding': 'one finding: its figure, what it means, the population and the source',
  'mt-evidence-grid': 'the cells of several findings',
  'mt-section-label': 'a label between groups, such as outcomes and perceptions',
  'mt-caveat': 'a visible note on a limitation of method',
  'mt-card-head': 'the title row',
  'mt-stat': 'one big figure with a qualifier beside it',
  'mt-row': 'a label and its value',
  'mt-grid': 'cells that belong side by side',
  'mt-chip': 'a small status pill',
  'mt-bar': 'a proportion bar; data-pct says how full, from 0 to 100',
  'mt-icon': 'an icon; data-icon names it',
  'mt-card-foot': 'a quiet attribution',
  'mt-muted': 'text that steps back',
} as const;

export type CardClass = keyof typeof CARD_CLASS_VOCABULARY;
/**
 * A set finds only these names. With `in` on the object, inherited ones such as "constructor"
 * would count as classes too.
 */
export const CARD_CLASSES: ReadonlySet<string> = new Set(Object.keys(CARD_CLASS_VOCABULARY));

export const CARD_ICONS = [
  'sun',
  'moon',
  'cloud',
  'cloud-rain',
  'cloud-snow',
  'cloud-lightning',
  'wind',
  'droplet',
  'thermometer',
  'sunrise',
  'sunset',
  'clock',
  'calendar',
  'map-pin',
  'plane',
  'car',
  'train',
  'trending-up',
  'trending-down',
  'arrow-up',
  'arrow-down',
  'minus',
  'check',
  'x',
  'alert',
  'info',
  'star',
  'heart',
  'zap',
  'dollar',
] as const;

export type CardIconName = (typeof CARD_ICONS)[number];

const CARD_TAGS = [
  ...(['div', 'p', 'ul', 'ol', 'li'] as const),
  ...(['span', 'b', 'strong', 'i', 'em', 'small', 'code', 'a', 'br'] as const),
];
export type CardTag = (typeof CARD_TAGS)[number];

export type CardElement = {
  tag: CardTag;
  classes: CardClass[];
  icon?: CardIconName;
  /** An integer from 0 to 100. */
  percent?: number;
  /** A web address or a "mailto:" link. */
  href?: string;
  children: CardNode[];
};

/**
 * The two kinds are told apart by `'text' in node`, so an element must not get a field called
 * `text`.
 */
export type CardNode = { text: string } | CardElement;

export const CARD_MAX_RAW_CHARS = 8000;
const MAX_NODES = 500;
/**
 * Depth starts at 0, so 33 nested elements pass. Text inside the innermost one would be at depth
 * 33 and is too deep.
 */
const MAX_DEPTH = 32;

/** Returns an empty list if the card is too large or too deeply nested, or has no known tag. */
export function parseNativeCard(body: string): CardNode[] {
  if (!body.trim() || body.length > CARD_MAX_RAW_CHARS) return [];
  // Removes an unfinished tag, backslashes before dollar signs, and invisible joiners before web addresses.
  const markup = withoutUnfinishedTag(body)
    .replaceAll('\\$', '$')
    .replace(/\u200d(?=https?:\/\/)/g, '');
  // Also catches the RangeError with which `readNodes` gives up in the middle of the tree, so a
  // card that is too large isn't drawn in part.
  try {
    const [wrapper] = parseDocument(`<div>${markup}</div>`).children;
    const nodes = wrapper && DomUtils.isTag(wrapper) ? readNodes(wrapper.children) : [];
    // Text beside an element is kept, but text alone is no card.
    return nodes.some((node) => !('text' in node)) ? nodes : [];
  } catch {
    return [];
  }
}

/** Matches a tag. Only a complete one has the captured ">". */
const TAG = /<(?=[a-z/!?]|$)(?:[^"'>]|"[^"]*(?:"|$)|'[^']*(?:'|$))*(>?)/gi;

function withoutUnfinishedTag(body: string) {
  // A match without the captured ">" has run to the end of the text, so only the last one can be
  // unfinished. In `<p>Now<a href="x>y`, the quote is still open, the ">" belongs to the value,
  // and `<p>Now` is left.
  const last = [...body.matchAll(TAG)].at(-1);
  return last && !last[1] ? body.slice(0, last.index) : body;
}

type MarkupNode = ReturnType<typeof parseDocument>['children'][number];

/**
 * The recursive calls share `visited`, so its limit applies to the whole card and not to each
 * level. Nodes that are left out count as well, but not what is inside them.
 */
function readNodes(markup: MarkupNode[]): CardNode[] {
  let visited = 0;

  const readAll = (nodes: MarkupNode[], depth: number): CardNode[] =>
    nodes.flatMap((node) => {
      visited++;
      if (visited > MAX_NODES || depth > MAX_DEPTH) throw new RangeError('The card is too large');
      if (DomUtils.isText(node)) return { text: node.data };
      if (!DomUtils.isTag(node)) return [];
      const tag = CARD_TAGS.find((known) => known === node.name.toLowerCase());
      // Skips the children too. Otherwise, the code inside a script would appear as text.
      if (!tag) return [];
      return { tag, ...readAttributes(tag, node.attribs), children: readAll(node.children, depth + 1) };
    });

  return readAll(markup, 0);
}

function readAttributes(
  tag: CardTag,
  attributes: Record<string, string>,
): Omit<CardElement, 'tag' | 'children'> {
  const icon = attributes['data-icon']?.trim().toLowerCase();
  return {
    classes: (attributes.class ?? '').split(/\s+/).filter(isCardClass),
    icon: CARD_ICONS.find((known) => known === icon),
    percent: readPercent(attributes['data-pct']),
    href: tag === 'a' ? readHref(attributes.href) : undefined,
  };
}

const isCardClass = (name: string): name is CardClass => CARD_CLASSES.has(name);

/**
 * Blank text is sorted out first, as `Number(' ')` is 0 and not NaN. Other numbers are limited and
 * then rounded: "150" gives 100, and "62.6" gives 63.
 */
function readPercent(text = '') {
  const value = text.trim() ? Number(text) : Number.NaN;
  return Number.isFinite(value) ? Math.round(Math.min(100, Math.max(0, value))) : undefined;
}

const SCHEMES = /^(?:https?|mailto):/i;

function readHref(text = '') {
  const href = text.trim();
  if (!SCHEMES.test(href)) return undefined;
  try {
    // The protocol that `URL` finds ends with a colon, so the same pattern fits it. The address is
    // returned as written, not in the normalised form.
    return SCHEMES.test(new URL(href).protocol) ? href : undefined;
  } catch {
    return undefined;
  }
}
