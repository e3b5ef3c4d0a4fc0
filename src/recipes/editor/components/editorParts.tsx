/** Layout and small components that the recipe editor's steps share. */

import X from 'lucide-react-native/icons/x';
import type { PropsWithChildren, ReactNode } from 'react';
import { ScrollView, type ScrollViewProps, StyleSheet, View } from 'react-native';
import { withAlpha } from '@/theme/colors';
import { monoFontFamily } from '@/theme/monoFontFamily';
import { centredColumn } from '@/ui/centredColumn';
import { Chip } from '@/ui/controls/Chip';
import { SecondaryText } from '@/ui/controls/SecondaryText';
import { Text, type TextProps } from '@/ui/controls/Text';
import { useFocusInView } from '@/ui/hooks/useFocusInView';
import { Row } from '@/ui/Row';
import { useEditorTexts } from '../data/editorTexts';
import type { RecipeEditorSession } from '../stores/recipeEditor';

/**
 * Components get the whole session and pick what they need from `editor.state` with `useStore`, so
 * each renders again for its own part.
 */
export type EditorProps = { editor: RecipeEditorSession };

/** The same in every theme. */
export const AMBER = '#f59e0b';

/**
 * The scrolling page of a step. `props` come last, so a caller can override every default above
 * them, as `PromptStep` does with `keyboardShouldPersistTaps`. A `style` or
 * `contentContainerStyle` passed here replaces the default instead of adding to it, which would
 * lose the centred column and the padding.
 */
export function StepPage(props: ScrollViewProps) {
  return (
    <ScrollView
      ref={useFocusInView()}
      showsVerticalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={layout.fill}
      contentContainerStyle={[centredColumn, styles.page]}
      {...props}
    />
  );
}

/**
 * Small secondary text. The sizes are defaults that `props` can override: `EditorHeading` asks for
 * 14 and 20. Change both together, or the lines get too tight or too loose.
 */
export const Note = (props: TextProps) => (
  <SecondaryText size={13} lineHeight={18} align="start" {...props} />
);

export const EditorHeading = ({ title, subtitle }: { title: string; subtitle: string }) => (
  <View style={layout.tight}>
    <Text role="heading" size={28} weight="serif" align="start">
      {title}
    </Text>
    <Note size={14} lineHeight={20}>
      {subtitle}
    </Note>
  </View>
);

/** Controls under a label that looks like a `TextField`'s. */
export const Labelled = ({ label, children }: PropsWithChildren<{ label: string }>) => (
  <View style={styles.labelled}>
    <Note weight="medium">{label}</Note>
    {children}
  </View>
);

/** A title above its explanation, for the remaining width of a row. */
export const TitleAndDescription = ({
  title,
  afterTitle,
  children,
}: PropsWithChildren<{ title: string; afterTitle?: ReactNode }>) => (
  <View style={[layout.fill, layout.tight]}>
    <Row style={styles.titleRow}>
      <Text weight="semiBold" align="start" style={layout.shrink}>
        {title}
      </Text>
      {afterTitle}
    </Row>
    {children}
  </View>
);

/**
 * `color` is mixed with `alpha` for the background, so it must be a colour value that `withAlpha`
 * accepts, not the name of a theme colour.
 */
type EmojiTileProps = { emoji: string; color: string; size: number; alpha?: number };

export function EmojiTile({ emoji, color, size, alpha = 0.15 }: EmojiTileProps) {
  // Everything scales with `size`: 40 gives a corner radius of 10 and an emoji of 20. The emoji
  // ignores the system's text size (`scaled={false}`), because the box around it doesn't grow.
  const box = { width: size, height: size, borderRadius: size / 4, backgroundColor: withAlpha(color, alpha) };
  return (
    <View aria-hidden style={[layout.centred, box]}>
      <Text size={size / 2} scaled={false} numberOfLines={1}>
        {emoji}
      </Text>
    </View>
  );
}

/**
 * Shows the name in double braces: `city` becomes `{{city}}`. The template string is needed
 * because bare braces in JSX would start an expression.
 */
export const VariableBadge = ({ name }: { name: string }) => (
  <Text size={13} color={AMBER} numberOfLines={1} style={[layout.mono, styles.variable]}>
    {`{{${name}}}`}
  </Text>
);

/** A press on a chip removes its item. */
export function RemovableChips({ items, onRemove }: { items: string[]; onRemove: (index: number) => void }) {
  const { text } = useEditorTexts();
  // Null rather than an empty row, which would still take up a gap in the parent's layout. The
  // keys below for `['oil', 'salt', 'oil']` are `oil`, `salt` and `2 oil`: the first of equal
  // names keeps its plain name as key, and later ones get their index in front.
  if (items.length === 0) return null;
  return (
    <Row gap={8} style={layout.wrap}>
      {items.map((name, index) => (
        <Chip
          // Two may be equal. The index alone would let a double press remove the next one too.
          key={items.indexOf(name) === index ? name : `${index} ${name}`}
          removesItem
          label={name}
          accessibilityLabel={text('variables.removeNamed', { name })}
          trailingIcon={X}
          haptic="lightImpact"
          onPress={() => onRemove(index)}
          style={layout.shrink}
        />
      ))}
    </Row>
  );
}

/**
 * `fill` takes the remaining space, while `shrink` only lets an item get narrower than its
 * content, so a long name is cut or wrapped instead of pushing its neighbours out of the row.
 */
export const layout = StyleSheet.create({
  fill: { flex: 1 },
  shrink: { flexShrink: 1 },
  wrap: { flexWrap: 'wrap' },
  apart: { justifyContent: 'space-between' },
  centred: { alignItems: 'center', justifyContent: 'center' },
  tight: { gap: 3 },
  stack: { gap: 12 },
  mono: { fontFamily: monoFontFamily },
});

/**
 * In `variable`, `overflow: 'hidden'` is what makes iOS clip the background of a text to its
 * rounded corners.
 */
const styles = StyleSheet.create({
  page: { gap: 16, paddingHorizontal: 20, paddingTop: 12, paddingBottom: 40 },
  labelled: { gap: 8 },
  titleRow: { flexWrap: 'wrap', columnGap: 8 },
  variable: {
    flexShrink: 1,
    paddingHorizontal: 8,
    paddingVertical: 4,
    borderRadius: 6,
    overflow: 'hidden',
    backgroundColor: withAlpha(AMBER, 0.125),
  },
});
