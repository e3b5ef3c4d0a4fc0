import { getThemeColors, type ThemeColors, themeNames } from '../../src/theme/colors';

/** One element that breaks one rule of axe-core. A contrast comes with its two colours, as "#rrggbb". */
export type Finding = {
  rule: string;
  html: string;
  problem: string;
  text?: string;
  ground?: string;
  contrast?: number;
};

/** Whatever an entry names must match. */
type Exception = { rule: string; html?: RegExp; text?: string[]; ground?: string[]; leastContrast?: number };

const inEveryPalette = (...roles: (keyof ThemeColors)[]) =>
  themeNames.flatMap((name) =>
    ['light', 'dark'].flatMap((mode) => roles.map((role) => String(getThemeColors(name, mode)[role]))),
  );

/** What the design fixes although axe-core objects, each with its reason. Anything else is to be mended. */
const exceptions: Exception[] = [
  // The palettes are given, and these of their colours fall a little short on some of their surfaces.
  {
    rule: 'color-contrast',
    text: inEveryPalette('primary', 'mutedForeground', 'destructive', 'success'),
    leastContrast: 3,
  },
  // So do the labels of their filled buttons.
  {
    rule: 'color-contrast',
    text: inEveryPalette('primaryForeground', 'destructiveForeground'),
    ground: inEveryPalette('primary', 'destructive'),
  },
  // A meeting in processing and a person on mixed evidence are marked in the warning colour, and a speaker is
  // assigned by a button in the success colour.
  { rule: 'color-contrast', text: inEveryPalette('warning'), html: />(Processing|mixed)</ },
  { rule: 'color-contrast', text: inEveryPalette('successForeground'), ground: inEveryPalette('success') },
  // The label above a skill's drafts is in the warning colour, and a recipe's category in its author's.
  { rule: 'color-contrast', text: inEveryPalette('warning'), html: /Waiting for you/ },
  { rule: 'color-contrast', html: /recipe-category/ },
  // The recipe editor names a prompt's quality in the colour of its band, and a copied link in green.
  { rule: 'color-contrast', html: /quality-band|link-copied/ },
  // Its warning about private contexts is in a given dark amber.
  { rule: 'color-contrast', text: ['#b45309'], leastContrast: 3 },
  // The model selector's counts and sizes are faint, and so is a model that can't read the attachments.
  { rule: 'color-contrast', html: /selector-faint/ },
  // The notice about the Quality effort is in the warning colour.
  { rule: 'color-contrast', text: inEveryPalette('warning'), html: /effort-notice/ },
  // A library that is almost full says so in the warning colour, and a picture's origin stands on a translucent badge.
  { rule: 'color-contrast', text: inEveryPalette('warning'), html: /storage-status/ },
  { rule: 'color-contrast', html: /origin-badge/ },
  // A call's captions fade the speakers' names and the turn before; its countdown and a persona's too short
  // instructions are in the warning colour; its sources are confirmed on the colour of contexts or meetings.
  { rule: 'color-contrast', html: /transcript-faint|voice-warning/ },
  { rule: 'color-contrast', text: ['#ffffff'], ground: ['#3b82f6', '#8b5cf6'], leastContrast: 3 },
  // A context marks its summaries and unsaved instructions in the warning colour, and a paused source in amber.
  {
    rule: 'color-contrast',
    text: [...inEveryPalette('warning'), '#d97706'],
    html: />(Briefing|Where things stand|• Unsaved|Paused)</,
  },
  // The number of starred chats is in the muted colour at 60 %.
  { rule: 'color-contrast', html: /starred-count/ },
  // The consent screen's details, and its way to decline, are given in these greys.
  { rule: 'color-contrast', text: ['#78716c', '#57534e'], leastContrast: 2.5 },
  // React Native for Web takes the role from a window that lies under another, and leaves it this attribute.
  { rule: 'aria-allowed-attr', html: /^<div (?!.*role=).*aria-modal="true"/ },
  // A canvas says in the warning colour that its draft is in conflict.
  { rule: 'color-contrast', text: inEveryPalette('warning'), html: />(Conflict<|Local edits are not saved)/ },
  // A plan has its own accent and red, a colour for each mode and status of a step, and warns in the warning colour.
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
