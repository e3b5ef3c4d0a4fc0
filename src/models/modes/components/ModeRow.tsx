/*
 * Draws one pressable row of the mode list, with an icon, a label, an optional badge and an
 * optional second line. It holds no state: isActive alone sets the tint, the side bar, the icon's
 * colour, the label's weight and the check mark. The caller decides what a press does.
 */
import CircleCheck from 'lucide-react-native/icons/circle-check';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Icon, type IconComponent } from '@/ui/controls/Icon';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { Row } from '@/ui/Row';

type Props = {
  icon: IconComponent;
  label: string;
  /**
   * Only seen, not spoken, because the accessibility label leaves it out.
   */
  badge?: string;
  description?: string;
  /**
   * Shown only together with a description.
   */
  descriptionIcon?: ReactNode;
  isActive: boolean;
  /** The opacity of the active row's tint. */
  tintOpacity?: number;
  onPress: () => void;
};

/**
 * Without a tintOpacity the active tint is 0.13. The Custom row passes 0.07 to look fainter than
 * an active mode or preset.
 */
export function ModeRow({
  icon,
  label,
  badge,
  description,
  descriptionIcon,
  isActive,
  tintOpacity = 0.13,
  onPress,
}: Props) {
  const { colors } = useTheme();
  const reading = useReadingDirection();

  // The accessibility label joins both texts, as in "Deck. A slide deck from this conversation",
  // and the tests find rows by it. The bar and the check's box are laid out in inactive rows too,
  // so the texts don't shift when a row becomes active.
  return (
    <Pressable
      accessibilityLabel={description ? `${label}. ${description}` : label}
      selected={isActive}
      haptic="lightImpact"
      feedback="highlight"
      onPress={onPress}
      style={[
        styles.row,
        reading.row,
        isActive && { backgroundColor: withAlpha(colors.primary, tintOpacity) },
      ]}
    >
      <View style={[styles.bar, isActive && { backgroundColor: colors.primary }]} />
      <Icon source={icon} size={19} color={isActive ? 'primary' : 'mutedForeground'} />
      <View style={styles.texts}>
        <Row style={styles.line}>
          <Text weight={isActive ? 'semiBold' : 'medium'}>{label}</Text>
          {badge ? (
            <Text
              size={9}
              weight="bold"
              color="primaryForeground"
              style={[styles.badge, { backgroundColor: colors.primary }]}
            >
              {badge}
            </Text>
          ) : null}
        </Row>
        {description ? (
          <Row style={styles.line}>
            {descriptionIcon}
            <Text
              size={12}
              color="mutedForeground"
              align="start"
              numberOfLines={1}
              style={styles.description}
            >
              {description}
            </Text>
          </Row>
        ) : null}
      </View>
      <View style={styles.check}>{isActive && <Icon source={CircleCheck} size={18} color="primary" />}</View>
    </Pressable>
  );
}

/**
 * The minimum height lets a row grow for larger text. In the badge, overflow must be hidden for
 * the rounded corners to clip the background of a Text on iOS.
 */
const styles = StyleSheet.create({
  row: { minHeight: 48, alignItems: 'center', gap: 10, paddingVertical: 7, borderRadius: 12 },
  bar: { width: 3, height: 20, borderRadius: 2 },
  texts: { flex: 1, gap: 2, paddingHorizontal: 2 },
  line: { gap: 6 },
  badge: {
    paddingHorizontal: 5,
    paddingVertical: 1,
    borderRadius: 5,
    overflow: 'hidden',
    textTransform: 'uppercase',
  },
  description: { flex: 1 },
  check: { width: 42, alignItems: 'center' },
});
