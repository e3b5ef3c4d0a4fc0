import { useCardStyle } from '@/ui/Card';
import { Row } from '@/ui/Row';
import { AnimatedEntrance, EmojiTile, Label, PhaseSection } from './pieces';

type Item = { id: string; icon: string; title: string; description: string | null };

/** The cards of the new projects and recipes appear one after the other. */
export const cascadeDelay = (index: number) => 180 + index * 70;

/**
 * A section of the new workspace, such as its recipes. `staggerOffset` is the number of cards that appear before these.
 */
export function ArtifactSection({
  title,
  items,
  staggerOffset,
}: {
  title?: string;
  items: Item[];
  staggerOffset: number;
}) {
  const card = useCardStyle();
  if (items.length === 0) return null;
  return (
    <PhaseSection title={title}>
      {items.map((item, index) => (
        <AnimatedEntrance key={item.id} delay={cascadeDelay(staggerOffset + index)}>
          <Row style={card}>
            <EmojiTile emoji={item.icon} />
            <Label title={item.title} detail={item.description} />
          </Row>
        </AnimatedEntrance>
      ))}
    </PhaseSection>
  );
}
