/*
 * Turns the parsed nodes of a card into views by recursion. `CardBlock` looks at a node's class
 * and tag to choose between a bar, an icon, a line break, inline words, a row, a list and a plain
 * box. It passes the element's text style down together with the element itself as `parent`, so
 * that children can adapt to what surrounds them. Inline content ends in `CardText`, which draws
 * several nodes as one text.
 */
import { StyleSheet, View } from 'react-native';
import { hasClass, isInline, splitIntoRuns } from '@/markdown/data/cards/cardText';
import type { CardElement, CardIconName, CardNode } from '@/markdown/data/cards/parseNativeCard';
import { useTheme } from '@/theme/ThemeProvider';
import { UnthemedText } from '@/ui/controls/UnthemedText';
import { CardText, type Inherited } from './CardText';
import { cardIcons } from './cardIcons';

/** Draws a part of a card as a block. `CARD_CLASS_VOCABULARY` explains the classes, such as "mt-bar". */
export function CardBlock({ node, inherited }: { node: CardNode; inherited: Inherited }) {
  if ('text' in node) return <CardText nodes={[node]} inherited={inherited} />;
  // Bars and icons are drawn from their own data, so they return before any style is worked out
  // and their children are ignored.
  if (hasClass(node, 'mt-bar'))
    return <ProportionBar percent={node.percent} isInRow={isRow(inherited.parent)} />;
  if (hasClass(node, 'mt-icon')) return node.icon && <CardIcon name={node.icon} />;

  // React Native views don't pass text styles on to their children, so `text` travels down in
  // `inherited`. `box` applies to this element alone.
  const { text, box } = inherited.look.styleOf(node, inherited);
  const forChildren = { ...inherited, text, parent: node };
  if (node.tag === 'br') return <UnthemedText style={text}>{'\n'}</UnthemedText>;
  // `CardText` receives the children and never sees this element, so the link has to be passed
  // separately. Of the inline elements, only a chip uses its box.
  if (isInline(node)) {
    const words = <CardText nodes={node.children} href={node.href} inherited={forChildren} />;
    return hasClass(node, 'mt-chip') ? <View style={box}>{words}</View> : words;
  }
  // In a row, each part is an item. Elsewhere, neighbouring texts are joined.
  if (isRow(node)) return <View style={box}>{node.children.map(renderPart(forChildren))}</View>;
  // Comes after the test for rows, so a list with a row class is laid out as a row, without
  // markers.
  if (node.tag === 'ul' || node.tag === 'ol') return <CardList list={node} inherited={forChildren} />;
  return <View style={box}>{splitIntoRuns(node.children).map(renderPart(forChildren))}</View>;
}

const isRow = (node: CardElement | undefined) => hasClass(node, 'mt-row', 'mt-stat');

/**
 * An array is a run of inline nodes to join into one text; a single node is drawn as a block.
 */
const renderPart = (inherited: Inherited) => (part: CardNode | CardNode[], index: number) =>
  Array.isArray(part) ? (
    <CardText key={index} nodes={part} inherited={inherited} />
  ) : (
    <CardBlock key={index} node={part} inherited={inherited} />
  );

function CardList({ list, inherited }: { list: CardElement; inherited: Inherited }) {
  // Drops anything between the items, including stray text. The numbers count what is left, so two
  // items are "1." and "2." even with a text before them.
  const items = list.children.filter((child) => 'tag' in child && child.tag === 'li');
  return (
    <View style={styles.list}>
      {items.map((item, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: an item's place never changes.
        <View key={index} style={styles.item}>
          <UnthemedText style={inherited.text}>{list.tag === 'ol' ? `${index + 1}.` : '•'}</UnthemedText>
          <CardBlock node={item} inherited={inherited} />
        </View>
      ))}
    </View>
  );
}

/**
 * A missing percentage counts as 0, which leaves the track empty. The fill's width and the spoken
 * value come from the same number.
 */
function ProportionBar({ percent = 0, isInRow }: { percent?: number; isInRow: boolean }) {
  const { colors } = useTheme();
  return (
    <View
      accessible
      role="progressbar"
      aria-label={`${percent}%`}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={percent}
      style={[styles.track, isInRow && styles.trackInRow, { backgroundColor: colors.muted }]}
    >
      <View style={[styles.fill, { width: `${percent}%`, backgroundColor: colors.primary }]} />
    </View>
  );
}

/**
 * Hidden from screen readers, so the words next to an icon must carry the meaning.
 */
function CardIcon({ name }: { name: CardIconName }) {
  const { colors } = useTheme();
  const Icon = cardIcons[name];
  return (
    <View aria-hidden>
      <Icon size={16} color={colors.primary} />
    </View>
  );
}

const styles = StyleSheet.create({
  list: { gap: 4 },
  item: { flexDirection: 'row', gap: 6 },
  track: { height: 6, borderRadius: 3, overflow: 'hidden' },
  // Without this, the bar would have no width in a row.
  trackInRow: { flexGrow: 1, minWidth: 80, alignSelf: 'center' },
  fill: { height: 6 },
});
