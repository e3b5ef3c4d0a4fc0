/*
 * Draws a group of cards that act as radio buttons. The group holds no selection: the parent marks
 * a card as selected and changes that when one is pressed.
 */
import type { PropsWithChildren } from 'react';
import { StyleSheet } from 'react-native';
import { useCardStyle } from '@/ui/Card';
import { Icon, type IconSource } from '@/ui/controls/Icon';
import { Pressable, type PressableProps } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';

type Props = Omit<PressableProps, 'children'> & {
  icon: IconSource;
  label: string;
  description: string;
  selected: boolean;
};

/**
 * `selected` stays in `pressable`, so it colours the card and the icon and also reaches the
 * Pressable.
 */
export function ChoiceCard({ icon, label, description, ...pressable }: Props) {
  const card = useCardStyle(pressable.selected ? 'primary' : undefined);
  // `style` comes after the spread, so a style from the caller has no effect, whereas a role or
  // accessibility label would win.
  return (
    <Pressable
      role="radio"
      accessibilityLabel={`${label}: ${description}`}
      {...pressable}
      style={[card, styles.card]}
    >
      <Row gap={8}>
        <Icon source={icon} size={16} color={pressable.selected ? 'primary' : 'mutedForeground'} />
        <Text size={14} weight="semiBold" align="start" style={styles.label}>
          {label}
        </Text>
      </Row>
      <Text size={12} color="mutedForeground" align="start" numberOfLines={2}>
        {description}
      </Text>
    </Pressable>
  );
}

export const ChoiceCards = ({ label, children }: PropsWithChildren<{ label: string }>) => (
  <Row role="radiogroup" aria-label={label} gap={8} align="stretch" style={styles.cards}>
    {children}
  </Row>
);

/**
 * A basis of 40% lets two cards share a line. A third would need 120%, so it wraps, and growing
 * fills the space left over.
 */
const styles = StyleSheet.create({
  cards: { flexWrap: 'wrap' },
  card: { flexGrow: 1, flexBasis: '40%', gap: 4, padding: 12 },
  label: { flex: 1 },
});
