const NOT_A_COLOR =
  'none|transparent|currentcolor|inherit|initial|unset|auto|true|false|both|forwards|backwards';

/**
 * Matches a colour in CSS, an attribute, a script, a class such as "bg-white", or a Mermaid diagram. The diagrams at
 * the end always have colours.
 */
const COLOR = new RegExp(
  `(?:background(?:-?image)?|color|fill|stroke)(?:style)?["']?\\s*[:=]\\s*["'\`]?(?!\\s|["'\`]|(?:${NOT_A_COLOR})\\b)` +
    String.raw`|\bbg-(?!transparent\b)[a-z[]|\brect rgba?\(|^\s*(?:sankey-beta|C4[a-z]+)\b`,
  'i',
);

/** Whether the code of a page or drawing sets colours, and so needs the light background for which they were chosen. */
export const setsOwnColors = (code: string) => COLOR.test(code);
