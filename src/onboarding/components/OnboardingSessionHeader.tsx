/*
 * Draws the bar above a session: an icon tile, a title with a line of detail below it and, if
 * given, a control at the end. It holds no state. The title also serves as the name of the screen,
 * so a caller that changes one changes the other.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { backgroundGradient } from '@/theme/backgroundGradient';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';
import { Dot } from '@/ui/Dot';
import { useScreenName } from '@/ui/hooks/useScreenName';
import { Row } from '@/ui/Row';
import { Tile } from './pieces';

type Props = { title: string; detail: string; icon: ReactNode; trailing?: ReactNode };

export function OnboardingSessionHeader({ title, detail, icon, trailing }: Props) {
  const { primary, card } = useTheme().colors;
  useScreenName(title);
  // The tint is strongest at the top left and fades into the plain card colour at the bottom
  // right.
  const gradient = `linear-gradient(135deg, ${withAlpha(primary, 0.17)}, ${withAlpha(card, 0.97)}, ${card})`;
  return (
    <Row
      gap={12}
      style={[styles.header, backgroundGradient(gradient), { borderColor: withAlpha(primary, 0.3) }]}
    >
      <Tile size={42}>{icon}</Tile>
      <View style={styles.texts}>
        <Text role="heading" aria-level={1} size={16} weight="semiBold" align="start" numberOfLines={1}>
          {title}
        </Text>
        <Row gap={6}>
          <Dot color={primary} />
          <Text size={13} color="mutedForeground" align="start" numberOfLines={1} style={styles.texts}>
            {detail}
          </Text>
        </Row>
      </View>
      {trailing}
    </Row>
  );
}

/**
 * `texts` takes just the space that is left over, so a long title or detail is cut and doesn't
 * push `trailing` out of the row.
 */
const styles = StyleSheet.create({
  header: {
    marginHorizontal: 20,
    marginBottom: 8,
    padding: 12,
    borderRadius: 20,
    borderWidth: StyleSheet.hairlineWidth,
  },
  texts: { flex: 1, gap: 2 },
});
