import { Fragment, type ReactNode } from 'react';
import type { MarkdownNode, MarkdownNodeType } from '@/markdown/data/markdownNodes';
import { TextRun } from '@/ui/controls/TextRun';
import { UnthemedText } from '@/ui/controls/UnthemedText';
import { useMarkdown } from '../MarkdownContext';
import { MathRendererInner } from '../MathRenderer';
import type { MarkdownStyles } from '../markdownStyles';
import { InlineCodeText } from './InlineCodeText';
import { KeepTogether } from './KeepTogether';
import { LinkText } from './LinkText';
import { Span } from './Span';
import { sourceNumber } from './sourceNumber';

/** Bold and italic text have different fonts in body text, headings and table cells. */
export type TextPlace = keyof MarkdownStyles['marks'];

type PartProps = { node: MarkdownNode; place: TextPlace };

const parts: Partial<Record<MarkdownNodeType, (props: PartProps) => ReactNode>> = {
  strong: (props) => <Marked {...props} mark="strong" />,
  em: (props) => <Marked {...props} mark="em" />,
  s: (props) => <Marked {...props} mark="s" />,
  u: (props) => <Marked {...props} mark="u" />,
  softbreak: LineBreak,
  hardbreak: LineBreak,
  link: Link,
  image: ({ node }) => <LinkText href={node.attributes.href}>{node.content}</LinkText>,
  citation: Citation,
  footnote_mark: FootnoteMark,
  math: InlineMath,
};

/** Draws inline nodes, such as bold text and links. */
export function InlineNodes({ nodes, place }: { nodes: MarkdownNode[]; place: TextPlace }) {
  const { components } = useMarkdown();
  return nodes.map((node, at) => {
    const Part = components?.[node.type] ?? parts[node.type];
    const [previous, next] = [nodes[at - 1], nodes[at + 1]];
    if (!Part && node.type === 'code_inline') {
      const code = (
        <InlineCodeText key={node.key} textAround={textOf(previous) + textOf(next)}>
          {node.content}
        </InlineCodeText>
      );
      return place === 'heading' ? (
        <Span key={node.key} style={AS_WRITTEN}>
          {code}
        </Span>
      ) : (
        code
      );
    }
    if (!Part) return <TextRun key={node.key}>{withoutAttachedText(node, previous, next)}</TextRun>;
    const part = <Part key={node.key} node={node} place={place} />;
    const [before, after] =
      node.type === 'math' ? [attachedBefore(previous, nodes[at - 2]), attachedAfter(next)] : ['', ''];
    if (!before && !after) return part;
    return (
      <KeepTogether key={node.key} before={before} after={after}>
        {part}
      </KeepTogether>
    );
  });
}

/** Small headings are in capitals, which would change the meaning of code. */
const AS_WRITTEN = { textTransform: 'none' } as const;

const textOf = (node: MarkdownNode | undefined) => (node?.type === 'text' ? node.content : '');
/**
 * Returns the text before a formula that must stay on its line: opening punctuation, or the beginning of a word, as in
 * "H$_2$O". In "$n$th$x$", the "th" stays with the first formula.
 */
const attachedBefore = (node: MarkdownNode | undefined, previous: MarkdownNode | undefined) => {
  const text = textOf(node).slice(previous?.type === 'math' ? attachedAfter(node).length : 0);
  return /(?:[([{"„“«（「【]|[a-z\d)]{1,8})$/i.exec(text)?.[0] ?? '';
};
/**
 * Returns the text after a formula that must stay on its line: punctuation, or the end of a word, as in "the $n$th" and
 * "the $x$-axis".
 */
const attachedAfter = (node: MarkdownNode | undefined) =>
  /^(?:[.,;:!?%)\]}"”»’。，、；：！？）」】।،؛؟۔]|['’-]?[a-z]{1,8}(?![a-z]))+/i.exec(textOf(node))?.[0] ?? '';

/** Leaves out the text that is drawn with the formulas next to it. */
function withoutAttachedText(
  node: MarkdownNode,
  previous: MarkdownNode | undefined,
  next: MarkdownNode | undefined,
) {
  const start = previous?.type === 'math' ? attachedAfter(node).length : 0;
  const end = next?.type === 'math' ? attachedBefore(node, previous).length : 0;
  return node.content.slice(start, Math.max(start, node.content.length - end));
}

function LineBreak() {
  return <TextRun>{'\n'}</TextRun>;
}

function Marked({ node, place, mark }: PartProps & { mark: keyof MarkdownStyles['marks']['body'] }) {
  const { styles } = useMarkdown();
  return (
    <Span style={styles.marks[place][mark]}>
      <InlineNodes nodes={node.children} place={place} />
    </Span>
  );
}

function Link({ node, place }: PartProps) {
  return (
    <LinkText href={node.attributes.href}>
      <InlineNodes nodes={node.children} place={place} />
    </LinkText>
  );
}

/** Draws a citation such as "[1, 4]". Each number opens its own source. */
function Citation({ node: { content, numbers = [] } }: PartProps) {
  const { styles, hasSources, openSource } = useMarkdown();
  if (!hasSources) return <TextRun>{content}</TextRun>;
  return numbers.map((number, index) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: a number may stand there twice.
    <Fragment key={index}>
      {index > 0 && <TextRun>{', '}</TextRun>}
      <UnthemedText accessibilityRole="link" style={styles.citation} onPress={() => openSource(number)}>
        {sourceNumber(number)}
      </UnthemedText>
    </Fragment>
  ));
}

function FootnoteMark({ node }: PartProps) {
  const { styles } = useMarkdown();
  return <UnthemedText style={styles.footnote_mark}>{asSuperscript(node.content)}</UnthemedText>;
}

const superscripts = '⁰¹²³⁴⁵⁶⁷⁸⁹';

export const asSuperscript = (label: string) =>
  /^\d+$/.test(label) ? label.replace(/\d/g, (digit) => superscripts[Number(digit)] ?? digit) : `[${label}]`;

function InlineMath({ node: { expression } }: PartProps) {
  const { colors } = useMarkdown();
  if (!expression) return null;
  return (
    <MathRendererInner
      expression={expression.expression}
      isBlock={false}
      color={colors.foreground}
      fontSize={16}
    />
  );
}
