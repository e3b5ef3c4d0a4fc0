/*
 * Works out the look of a card's elements from a list of rules, each naming the tags and classes
 * it is for. `createCardLook` fills the rules with the theme's colours and fonts, and returns a
 * base text style and `styleOf`. Drawing starts from the base; each element then lays its matching
 * rules over the text style it inherited and hands the result to its children. Box styles aren't
 * inherited, but start from the same defaults for each element.
 */
import type { TextStyle, ViewStyle } from 'react-native';
import { hasClass } from '@/markdown/data/cards/cardText';
import type { CardClass, CardElement, CardTag } from '@/markdown/data/cards/parseNativeCard';
import { type ThemeColors, withAlpha } from '@/theme/colors';
import { fontOf } from '@/theme/fontOf';
import type { FontFamilySet } from '@/theme/typefaces';

/** The style that an element passes on to its texts, and that of its box. */
type Look = { text: TextStyle; box: ViewStyle };

export type CardLook = {
  text: TextStyle;
  /**
   * `parent` only serves to recognise a figure; inherited styles come from `text`.
   */
  styleOf: (element: CardElement, inherited: { text: TextStyle; parent?: CardElement }) => Look;
};

/**
 * One matching name is enough. "figure" is neither a tag nor a class: `styleOf` adds it to an
 * element's names.
 */
type Rule = Partial<Look> & { for: (CardTag | CardClass | 'figure')[] };

/** Creates the styles of cards: small summaries in a reply, such as a weather forecast. */
export function createCardLook(colors: ThemeColors, face: FontFamilySet): CardLook {
  const { border, muted, mutedForeground, primary } = colors;
  // `as const` keeps the type at the literal "row"; as a plain string it wouldn't fit `ViewStyle`
  // after spreading.
  const row = { flexDirection: 'row' } as const;

  /** The later rule wins. */
  const rules: Rule[] = [
    { for: ['b', 'strong'], text: fontOf(face.bold) },
    // Bold text directly in an "mt-stat" is its figure, such as "21°".
    { for: ['figure'], text: { fontSize: 28, lineHeight: 32 } },
    { for: ['i', 'em'], text: { fontStyle: 'italic' } },
    { for: ['small'], text: { fontSize: 11 } },
    { for: ['mt-muted', 'mt-card-foot', 'mt-section-label', 'mt-caveat'], text: { color: mutedForeground } },
    {
      for: ['mt-card'],
      box: {
        padding: 16,
        gap: 8,
        borderWidth: 1,
        borderColor: withAlpha(border, 0.5),
        borderRadius: 14,
        backgroundColor: withAlpha(colors.card, 0.5),
      },
    },
    {
      for: ['mt-finding'],
      box: {
        padding: 14,
        gap: 8,
        borderWidth: 1,
        borderColor: border,
        borderRadius: 10,
        backgroundColor: withAlpha(colors.background, 0.45),
      },
    },
    { for: ['mt-grid', 'mt-evidence-grid'], box: { gap: 12 } },
    { for: ['mt-evidence'], box: { gap: 14 } },
    {
      for: ['mt-row'],
      box: { ...row, flexWrap: 'wrap', justifyContent: 'space-between', gap: 8, paddingVertical: 4 },
    },
    { for: ['mt-stat'], box: { ...row, flexWrap: 'wrap', alignItems: 'baseline', gap: 8 } },
    { for: ['mt-card-head'], box: { ...row, alignItems: 'center', gap: 6 } },
    { for: ['mt-card-head', 'mt-section-label'], text: fontOf(face.semiBold) },
    { for: ['mt-section-label'], text: { fontSize: 12 } },
    {
      for: ['mt-card-foot'],
      text: { fontSize: 11, lineHeight: 17 },
      box: { paddingTop: 8, borderTopWidth: 1, borderTopColor: withAlpha(border, 0.4) },
    },
    {
      for: ['mt-caveat'],
      box: {
        padding: 10,
        borderLeftWidth: 2,
        borderLeftColor: withAlpha(primary, 0.4),
        backgroundColor: withAlpha(muted, 0.2),
      },
    },
    {
      for: ['mt-chip'],
      text: { fontSize: 11, color: mutedForeground },
      box: {
        alignSelf: 'flex-start',
        paddingHorizontal: 8,
        paddingVertical: 2,
        borderRadius: 99,
        backgroundColor: muted,
      },
    },
    { for: ['code'], text: { backgroundColor: muted } },
  ];

  // A rule that sets only the font size leaves this line height in place: `small` text has size 11
  // on lines of 21.
  return {
    text: {
      color: colors.foreground,
      fontFamily: face.regular,
      fontSize: 14,
      lineHeight: 21,
      flexShrink: 1,
    },
    styleOf(element, { text: inherited, parent }) {
      const names: string[] = [element.tag, ...element.classes];
      // Only the direct parent counts. The pattern matches the whole tag, so `br` isn't taken for
      // `b`.
      if (/^(?:b|strong)$/.test(element.tag) && hasClass(parent, 'mt-stat')) names.push('figure');
      // Filtering keeps the order of the rules, so the order of classes in the markup doesn't
      // matter. An element with both "mt-card" and "mt-finding" gets the padding of the later
      // rule, 14 instead of 16.
      const matching = rules.filter((rule) => rule.for.some((name) => names.includes(name)));
      // Merging into new objects leaves the inherited style untouched for siblings, and
      // `Object.assign` skips the undefined parts of rules without a text or box. A `b` in an
      // "mt-stat" goes from size 14 on lines of 21 to bold, then to 28 on lines of 32. React
      // Native doesn't shrink views by default, so the box defaults allow it.
      return {
        text: Object.assign({ ...inherited }, ...matching.map(({ text }) => text)),
        box: Object.assign({ minWidth: 0, flexShrink: 1 }, ...matching.map(({ box }) => box)),
      };
    },
  };
}
