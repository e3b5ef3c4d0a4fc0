import type { TextStyle } from 'react-native';
import { hasClass, isBlank, withoutIndentation } from '@/markdown/data/cards/cardText';
import type { CardElement, CardNode } from '@/markdown/data/cards/parseNativeCard';
import { TextRun } from '@/ui/controls/TextRun';
import { UnthemedText } from '@/ui/controls/UnthemedText';
import type { CardLook } from './cardLook';
import { UnderlinedLink } from './UnderlinedLink';

/** What a part of a card inherits from the element around it. */
export type Inherited = {
  /** The styles of all elements of a card. */
  look: CardLook;
  text: TextStyle;
  parent?: CardElement;
};

type CardTextProps = { nodes: CardNode[]; href?: string; inherited: Inherited };

/** Draws inline nodes as one text element. */
export function CardText({ nodes, href, inherited }: CardTextProps) {
  if (nodes.every(isBlank)) return null;
  const words = <InlineNodes nodes={withoutIndentation(nodes)} inherited={inherited} />;
  return (
    <UnthemedText selectable style={inherited.text}>
      {href ? <UnderlinedLink href={href}>{words}</UnderlinedLink> : words}
    </UnthemedText>
  );
}

function InlineNodes({ nodes, inherited }: { nodes: CardNode[]; inherited: Inherited }) {
  return nodes.map((node, index) => {
    // biome-ignore lint/suspicious/noArrayIndexKey: a word's place never changes.
    if ('text' in node) return <TextRun key={index}>{node.text}</TextRun>;
    if (hasClass(node, 'mt-icon')) return null;
    const { text } = inherited.look.styleOf(node, inherited);
    return (
      // biome-ignore lint/suspicious/noArrayIndexKey: a word's place never changes.
      <UnthemedText key={index} style={text}>
        <InlineElement node={node} inherited={{ ...inherited, text, parent: node }} />
      </UnthemedText>
    );
  });
}

function InlineElement({ node, inherited }: { node: CardElement; inherited: Inherited }) {
  if (hasClass(node, 'mt-bar')) return <TextRun>{`${node.percent ?? 0}%`}</TextRun>;
  if (node.tag === 'br') return <TextRun>{'\n'}</TextRun>;
  const words = <InlineNodes nodes={node.children} inherited={inherited} />;
  return node.href ? <UnderlinedLink href={node.href}>{words}</UnderlinedLink> : words;
}
