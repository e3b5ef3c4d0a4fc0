/*
 * Draws a grid of buttons for the social networks and email, and passes the platform of the
 * pressed one to `onPress`. It neither builds an address nor opens anything; the parent does so
 * through `useRecipeSharing`.
 */
import Mail from 'lucide-react-native/icons/mail';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import { StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Icon, type IconComponent } from '@/ui/controls/Icon';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';
import { getRecipeDetailCopy } from '../recipeDetail.copy';
import type { SocialPlatform } from './shareTargets';

type Target = {
  platform: SocialPlatform;
  label: string;
  tint: string;
  /**
   * Either letters, drawn as bold text, or an icon component. The type decides which.
   */
  mark: string | IconComponent;
  /**
   * Defaults to `tint`. X needs its own, as its almost black tint would hardly show on a dark
   * background.
   */
  color?: string;
};

export function SocialTargets({ onPress }: { onPress: (platform: SocialPlatform) => void }) {
  const { colors } = useTheme();
  const { text } = useCopy(getRecipeDetailCopy);
  // Built on each render, because the label for email depends on the language and its tint on the
  // theme.
  const targets: Target[] = [
    { platform: 'twitter', label: 'X', tint: '#111111', mark: 'X', color: 'foreground' },
    { platform: 'linkedin', label: 'LinkedIn', tint: '#0A66C2', mark: 'in' },
    { platform: 'facebook', label: 'Facebook', tint: '#1877F2', mark: 'f' },
    { platform: 'whatsapp', label: 'WhatsApp', tint: '#25D366', mark: MessageCircle },
    { platform: 'reddit', label: 'Reddit', tint: '#FF4500', mark: 'r' },
    { platform: 'email', label: text('share.email'), tint: colors.mutedForeground, mark: Mail },
  ];

  // The mark is hidden from screen readers, which would otherwise meet letters like "in" beside
  // the label of the button.
  return (
    <Row gap={8} align="stretch" style={styles.grid}>
      {targets.map(({ platform, label, tint, mark, color = tint }) => (
        <Pressable
          key={platform}
          accessibilityLabel={label}
          onPress={() => onPress(platform)}
          style={[styles.target, { backgroundColor: withAlpha(tint, 0.06) }]}
        >
          <View aria-hidden style={styles.mark}>
            {typeof mark === 'string' ? (
              <Text size={24} lineHeight={28} scaled={false} weight="bold" color={color}>
                {mark}
              </Text>
            ) : (
              <Icon source={mark} size={22} color={color} />
            )}
          </View>
          <Text size={12} weight="medium" numberOfLines={1}>
            {label}
          </Text>
        </Pressable>
      ))}
    </Row>
  );
}

/**
 * A basis of 30% gives three targets in a row, as a fourth would need 120%. They grow to fill the
 * remaining 10%, less two gaps of 8.
 */
const styles = StyleSheet.create({
  grid: { flexWrap: 'wrap' },
  target: { flexBasis: '30%', flexGrow: 1, alignItems: 'center', gap: 2, padding: 10, borderRadius: 14 },
  mark: { height: 28, justifyContent: 'center' },
});
