const WITHOUT_A_COLOR =
  'none|transparent|currentcolor|inherit|initial|unset|auto|true|false|both|forwards|backwards';

/** In CSS, in an attribute or in a script; "bg-white" is a class of the usual framework. Some diagrams have their own. */
const COLOR = new RegExp(
  `(?:background(?:-?image)?|color|fill|stroke)(?:style)?["']?\\s*[:=]\\s*["'\`]?(?!\\s|["'\`]|(?:${WITHOUT_A_COLOR})\\b)` +
    String.raw`|\bbg-(?!transparent\b)[a-z[]|\brect rgba?\(|^\s*(?:sankey-beta|C4[a-z]+)\b`,
  'i',
);

/** Whether the code of a page or a picture names colours of its own. They were chosen for a light ground. */
export const bringsColors = (code: string) => COLOR.test(code);
