/*
 * Lays out one marketplace card: a cover, then category, title, optional description, and a footer
 * with facts and author. All of these sit inside one pressable area, while `action` is its
 * sibling, so pressing the action is separate from opening the card. Heights reserved for text are
 * multiplied by the theme's font scales to keep pace with the text.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';
import { CardCover, type CardCoverProps, CardNote, NOTE_LINE_HEIGHT } from '../CardParts';

type Props = {
  accessibilityLabel: string;
  cover: CardCoverProps;
  /**
   * Its line stays reserved when it is missing, whereas a missing or empty description takes no
   * space.
   */
  category?: string;
  title: string;
  description?: string | null;
  facts: ReactNode;
  author?: ReactNode;
  /** A `FavoriteAction`. */
  action?: ReactNode;
  onPress: () => void;
};

/**
 * The height of one title line before scaling. The text and the space reserved for two lines both
 * use it, so they must change together.
 */
const TITLE_LINE_HEIGHT = 21;

/** A card in the marketplace. The category and the title have a minimum height, so that neighbouring cards line up. */
export function ShelfCard({
  accessibilityLabel,
  cover,
  category,
  title,
  description,
  facts,
  author,
  action,
  onPress,
}: Props) {
  const { colors, fontScale, systemFontScale } = useTheme();
  // Both scales count. With 1.2 and 1.5 the product is 1.8, and the title reserves 2 × 21 × 1.8 =
  // 75.6.
  const scale = fontScale * systemFontScale;
  return (
    <View style={[styles.card, { backgroundColor: colors.card, borderColor: colors.border }]}>
      <Pressable
        accessibilityLabel={accessibilityLabel}
        feedback={styles.pressed}
        onPress={onPress}
        style={styles.open}
      >
        <CardCover {...cover} />
        <View style={styles.content}>
          <View style={{ minHeight: NOTE_LINE_HEIGHT * scale }}>
            <CardNote numberOfLines={1}>{category}</CardNote>
          </View>
          <View style={{ minHeight: 2 * TITLE_LINE_HEIGHT * scale }}>
            <Text size={16} lineHeight={TITLE_LINE_HEIGHT} weight="semiBold" align="start" numberOfLines={2}>
              {title}
            </Text>
          </View>
          {description ? <CardNote numberOfLines={cover.wide ? undefined : 3}>{description}</CardNote> : null}
          <View style={styles.footer}>
            <Row style={styles.facts}>{facts}</Row>
            {author}
          </View>
        </View>
      </Pressable>
      {action}
    </View>
  );
}

/**
 * `flexGrow` on the card, the pressable and the content passes extra height down, and the footer's
 * automatic margin then pushes it to the bottom edge. Without any one of these, footers in a
 * stretched row would no longer line up.
 */
const styles = StyleSheet.create({
  card: { flexGrow: 1, borderRadius: 16, borderWidth: StyleSheet.hairlineWidth, overflow: 'hidden' },
  open: { flexGrow: 1 },
  pressed: { opacity: 0.75 },
  content: { flexGrow: 1, gap: 4, padding: 12 },
  footer: { gap: 8, marginTop: 'auto', paddingTop: 6 },
  facts: { flexWrap: 'wrap', columnGap: 10, rowGap: 4 },
});
