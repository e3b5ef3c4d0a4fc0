/*
 * Draws the parsed nodes of a Markdown text. A table maps types of nodes to components, and
 * quotes, list items and footnotes pass their children back through the same lookup, so blocks can
 * be nested to any depth. Styles, colours and replacement components come from `useMarkdown`, and
 * the direction of the text comes from its own context, which an outermost block can set for
 * everything inside it.
 */
import Square from 'lucide-react-native/icons/square';
import SquareCheck from 'lucide-react-native/icons/square-check';
import { memo, type ReactNode } from 'react';
import { type TextStyle, View } from 'react-native';
import { isList, type MarkdownNode, type MarkdownNodeType } from '@/markdown/data/markdownNodes';
import { textOf } from '@/markdown/data/textDirection';
import { trimBlankLines } from '@/markdown/data/trimBlankLines';
import { JOINED_SCRIPT } from '@/ui/controls/typography';
import { UnthemedText } from '@/ui/controls/UnthemedText';
import { MessageCode } from './code/MessageCode';
import { Fence } from './Fence';
import { useMarkdown } from './MarkdownContext';
import { MarkdownTable } from './tables/MarkdownTable';
import { DirectionContext, useIsRightToLeft } from './text/direction';
import { asSuperscript } from './text/InlineNodes';
import { TextBlock } from './text/TextBlock';
import { TextGroup } from './text/TextGroup';

type BlockProps = { node: MarkdownNode };

/**
 * A type without an entry draws nothing. The table can stand above the components it names because
 * function declarations are hoisted; as arrow functions in constants they would not be ready here.
 */
const blocks: Partial<Record<MarkdownNodeType, (props: BlockProps) => ReactNode>> = {
  paragraph: Paragraph,
  heading1: (props) => <Heading {...props} level={1} />,
  heading2: (props) => <Heading {...props} level={2} />,
  heading3: (props) => <Heading {...props} level={3} />,
  heading4: (props) => <Heading {...props} level={4} />,
  blockquote: Quote,
  bullet_list: List,
  ordered_list: List,
  footnote: Footnote,
  hr: Rule,
  table: MarkdownTable,
  fence: Fence,
  // Such code names no language, so it goes straight to `MessageCode` and past the special
  // components for fences.
  code_block: ({ node }) => <MessageCode content={trimBlankLines(node.content)} />,
};

/**
 * Draws one outermost block, with a space of `gap` above it. An outermost list arrives here item by item, and
 * `StableMarkdown` draws the list around them.
 */
export const MarkdownBlock = memo(function MarkdownBlock({ node, gap }: BlockProps & { gap: number }) {
  const { blockRef } = useMarkdown();
  const { direction } = node.attributes;
  // A list skips `List` here, because its `role="list"` view would then exist twice. This also
  // means that a replacement for a list type applies to nested lists only.
  const block = isList(node.type) ? <ListItems node={node} /> : <Block node={node} />;
  // Without a direction of its own, the block keeps the one from the context around it. `blockRef`
  // gets the key of the node along with the view, so that its owner can tell the blocks apart.
  return (
    <TextBlock gap={gap} ref={blockRef && ((view) => blockRef(node.key, view))}>
      {direction ? <DirectionContext value={direction}>{block}</DirectionContext> : block}
    </TextBlock>
  );
});

function Block({ node }: BlockProps) {
  // A replacement from the context wins over the usual component.
  const Kind = useMarkdown().components?.[node.type] ?? blocks[node.type];
  return Kind && <Kind node={node} />;
}

const Blocks = ({ nodes }: { nodes: MarkdownNode[] }) =>
  nodes.map((node) => <Block key={node.key} node={node} />);

function Paragraph({ node }: BlockProps) {
  const { styles } = useMarkdown();
  return <TextGroup nodes={node.children} style={styles.body} />;
}

const NO_SPACING = { letterSpacing: 0 };

function Heading({ node, level }: BlockProps & { level: 1 | 2 | 3 | 4 }) {
  const { styles } = useMarkdown();
  const style = styles[`heading${level}`];
  // Space between letters would tear a joined script apart, so it is set to 0 for such a heading.
  // If the style has no spacing, the text isn't tested at all. `NO_SPACING` comes last in the
  // style array, as later styles win.
  const joined = style.letterSpacing && JOINED_SCRIPT.test(textOf(node)) ? NO_SPACING : undefined;
  return <TextGroup nodes={node.children} style={[style, joined]} place="heading" headingLevel={level} />;
}

function Quote({ node }: BlockProps) {
  const { styles } = useMarkdown();
  const isRightToLeft = useIsRightToLeft();
  return (
    <View style={[styles.blockquote, isRightToLeft && styles.blockquote_rtl]}>
      <Blocks nodes={node.children} />
    </View>
  );
}

function List({ node }: BlockProps) {
  const { styles } = useMarkdown();
  return (
    <View role="list" style={styles.list}>
      <ListItems node={node} />
    </View>
  );
}

function ListItems({ node }: BlockProps) {
  const { styles } = useMarkdown();
  const isRightToLeft = useIsRightToLeft();
  const isNumbered = node.type === 'ordered_list';
  // The number is the item's own marker, not its position among the children. An outermost list
  // that arrives in single items would otherwise begin anew with each one.
  return node.children.map((item) => (
    <View key={item.key} role="listitem" style={isRightToLeft ? styles.list_item_rtl : styles.list_item}>
      <ItemMark task={item.attributes.task} number={isNumbered ? item.attributes.marker : undefined} />
      <View style={styles.list_item_content}>
        <Blocks nodes={item.children} />
      </View>
    </View>
  ));
}

type Mark = { task: MarkdownNode['attributes']['task']; number: string | undefined };

function ItemMark({ task, number }: Mark) {
  const { styles, colors } = useMarkdown();
  const isRightToLeft = useIsRightToLeft();
  // A marker of "3" is drawn as "3.", and an item without a marker gets a bullet.
  const style = number === undefined ? styles.bullet_list_icon : styles.ordered_list_icon;
  const mark = (
    <UnthemedText style={isRightToLeft ? [style, mirrored(style)] : style}>
      {number === undefined ? '•' : `${number}.`}
    </UnthemedText>
  );
  // The box takes the place of a bullet but stands after a number, which would otherwise be lost.
  // Any task that isn't "done" gets the empty box.
  if (task) {
    const Box = task === 'done' ? SquareCheck : Square;
    return (
      <>
        {number !== undefined && mark}
        <View
          style={[styles.task_icon, isRightToLeft && styles.task_icon_rtl]}
          role="img"
          aria-label={task === 'done' ? '☑' : '☐'}
        >
          <Box size={16} color={task === 'done' ? colors.primary : colors.mutedForeground} />
        </View>
      </>
    );
  }
  return mark;
}

/**
 * Swaps the paddings, so the space between mark and text stays between them when the row is turned
 * round: a `paddingRight` of 8 becomes a `paddingLeft` of 8. A padding that isn't set counts as 0.
 */
const mirrored = ({ paddingLeft = 0, paddingRight = 0 }: TextStyle): TextStyle => ({
  paddingLeft: paddingRight,
  paddingRight: paddingLeft,
  writingDirection: 'rtl',
  textAlign: 'right',
});

/**
 * Laid out like a list item, with the raised marker in place of the bullet.
 */
function Footnote({ node }: BlockProps) {
  const { styles } = useMarkdown();
  return (
    <View style={styles.list_item}>
      <UnthemedText style={styles.footnote_icon}>{asSuperscript(node.attributes.marker ?? '')}</UnthemedText>
      <View style={styles.list_item_content}>
        <Blocks nodes={node.children} />
      </View>
    </View>
  );
}

function Rule() {
  const { styles } = useMarkdown();
  return <View style={styles.hr} />;
}
