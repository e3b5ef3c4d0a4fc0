const NOT_A_COLOR =
  'none|transparent|currentcolor|inherit|initial|unset|auto|true|false|both|forwards|backwards';

/**
 * Matches a colour in CSS, in an attribute, in a script, in a class such as "bg-white", or in a Mermaid diagram. The
 * diagrams at the end always have colours of their own.
 */
const COLOR = new RegExp(
  `(?:background(?:-?image)?|color|fill|stroke)(?:style)?["']?\\s*[:=]\\s*["'\`]?(?!\\s|["'\`]|(?:${NOT_A_COLOR})\\b)` +
    String.raw`|\bbg-(?!transparent\b)[a-z[]|\brect rgba?\(|^\s*(?:sankey-beta|C4[a-z]+)\b`,
  'i',
);

/** Whether the code of a page or drawing sets colours. These were chosen for a light background, so it needs one. */
export const setsOwnColors = (code: string) => COLOR.test(code);
