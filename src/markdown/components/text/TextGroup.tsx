import type { StyleProp, TextStyle } from 'react-native';
import type { MarkdownNode } from '@/markdown/data/markdownNodes';
import { UnthemedText } from '@/ui/controls/UnthemedText';
import { useMarkdown } from '../MarkdownContext';
import { MathRendererInner } from '../MathRenderer';
import { useDirectionStyle } from './direction';
import { InlineNodes, type TextPlace } from './InlineNodes';

type Props = {
  /** Groups of inline nodes, and formulas on lines of their own. */
  nodes: MarkdownNode[];
  style: StyleProp<TextStyle>;
  place?: TextPlace;
  headingLevel?: number;
};

export function TextGroup({ nodes, style, place = 'body', headingLevel }: Props) {
  const { colors, isSelectable } = useMarkdown();
  const direction = useDirectionStyle();
  // Headings in a reply begin at level 3, below those of the screen and the message.
  const role = headingLevel ? ({ role: 'heading', 'aria-level': headingLevel + 2 } as const) : undefined;

  return nodes.map(({ key, type, content, children }) =>
    type === 'math' ? (
      <MathRendererInner key={key} expression={content} isBlock color={colors.foreground} fontSize={18} />
    ) : (
      <UnthemedText
        key={key}
        selectable={isSelectable}
        style={direction ? [style, direction] : style}
        {...role}
      >
        <InlineNodes nodes={children} place={place} />
      </UnthemedText>
    ),
  );
}
