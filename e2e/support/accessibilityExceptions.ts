import { getThemeColors, type ThemeColors, themeNames } from '../../src/theme/colors';

/**
 * An element that breaks a rule of axe-core. `text` and `ground` are the colours of its text and background, as
 * "#rrggbb".
 */
export type Finding = {
  rule: string;
  html: string;
  problem: string;
  text?: string;
  ground?: string;
  contrast?: number;
};

/** Applies to a finding that matches all of these fields. */
type Exception = { rule: string; html?: RegExp; text?: string[]; ground?: string[]; leastContrast?: number };

const inEveryPalette = (...roles: (keyof ThemeColors)[]) =>
  themeNames.flatMap((name) =>
    ['light', 'dark'].flatMap((mode) => roles.map((role) => String(getThemeColors(name, mode)[role]))),
  );

/** Findings that come from the given design or from React Native for Web. All others have to be fixed. */
const exceptions: Exception[] = [
  // Some colours of the given palettes have slightly too little contrast on some surfaces.
  {
    rule: 'color-contrast',
    text: inEveryPalette('primary', 'mutedForeground', 'destructive', 'success'),
    leastContrast: 3,
  },
  // The same is true of the labels on buttons in these colours.
  {
    rule: 'color-contrast',
    text: inEveryPalette('primaryForeground', 'destructiveForeground'),
    ground: inEveryPalette('primary', 'destructive'),
  },
  // Meetings in processing and people with mixed evidence have the warning colour, and the button that assigns a
  // speaker the success colour.
  { rule: 'color-contrast', text: inEveryPalette('warning'), html: />(Processing|mixed)</ },
  { rule: 'color-contrast', text: inEveryPalette('successForeground'), ground: inEveryPalette('success') },
  // The label above the drafts of skills has the warning colour, and a recipe's category has the recipe's colour.
  { rule: 'color-contrast', text: inEveryPalette('warning'), html: /Waiting for you/ },
  { rule: 'color-contrast', html: /recipe-category/ },
  // The recipe editor shows a prompt's quality in its band's colour, and "Copied" in green.
  { rule: 'color-contrast', html: /quality-band|link-copied/ },
  // The recipe editor's warning about private contexts has a given dark amber.
  { rule: 'color-contrast', text: ['#b45309'], leastContrast: 3 },
  // In the model selector, counts, sizes and models that can't read the attachments are faint.
  { rule: 'color-contrast', html: /low-contrast-by-design/ },
  // The notice about the Quality effort has the warning colour.
  { rule: 'color-contrast', text: inEveryPalette('warning'), html: /effort-notice/ },
  // The library's storage warning has the warning colour, and a picture's origin is on a translucent badge.
  { rule: 'color-contrast', text: inEveryPalette('warning'), html: /storage-status/ },
  { rule: 'color-contrast', html: /origin-badge/ },
  // In a call, the captions fade the speakers' names and the previous turn. The countdown and the warning about short
  // instructions have the warning colour. The button that confirms the sources has the colour of contexts or meetings.
  { rule: 'color-contrast', html: /transcript-faint|voice-warning/ },
  { rule: 'color-contrast', text: ['#ffffff'], ground: ['#3b82f6', '#8b5cf6'], leastContrast: 3 },
  // A context marks its summaries and unsaved instructions in the warning colour, and a paused source in amber.
  {
    rule: 'color-contrast',
    text: [...inEveryPalette('warning'), '#d97706'],
    html: />(Briefing|Where things stand|• Unsaved|Paused)</,
  },
  // The number of starred chats has the muted colour at 60 % opacity.
  { rule: 'color-contrast', html: /starred-count/ },
  // The consent screen's details and its button to decline have these given greys.
  { rule: 'color-contrast', text: ['#78716c', '#57534e'], leastContrast: 2.5 },
  // React Native for Web removes the role from a modal below another one, but leaves this attribute.
  { rule: 'aria-allowed-attr', html: /^<div (?!.*role=).*aria-modal="true"/ },
  // A canvas reports a conflict in the warning colour.
  { rule: 'color-contrast', text: inEveryPalette('warning'), html: />(Conflict<|Local edits are not saved)/ },
  // A plan has its own accent colour and red, and a colour for each mode and status of a step. Its warnings have the
  // warning colour.
  {
    rule: 'color-contrast',
    text: '#6366f1 #ef4444 #10b981 #9ca3af #f59e0b #ca8a04 #ea580c #059669 #c026d3 #0891b2 #db2777 #e11d48 #0d9488 #0284c7'.split(
      ' ',
    ),
  },
  { rule: 'color-contrast', text: ['#ffffff'], ground: ['#6366f1'] },
  { rule: 'color-contrast', text: inEveryPalette('warning'), html: /Stale|[Pp]artial|tool issue|plan-state/ },
];

export const isExcepted = ({ rule, html, text = '', ground = '', contrast = 0 }: Finding) =>
  exceptions.some(
    (exception) =>
      exception.rule === rule &&
      (exception.html?.test(html) ?? true) &&
      (exception.text?.includes(text) ?? true) &&
      (exception.ground?.includes(ground) ?? true) &&
      contrast >= (exception.leastContrast ?? 0),
  );
