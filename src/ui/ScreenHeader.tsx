import { type Href, router } from 'expo-router';
import ArrowLeft from 'lucide-react-native/icons/arrow-left';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { IconButton } from './controls/IconButton';
import { Text } from './controls/Text';
import { useReadingDirection } from './hooks/useReadingDirection';

type ScreenHeaderProps = {
  title: string;
  rightContent?: ReactNode;
  /** Takes the place of going back, so that a screen can ask before it is left. */
  onBack?: () => void;
};

// A browser opens any screen by its address, with none before it to go back to.
export const goBackOr = (fallback: Href) => (router.canGoBack() ? router.back() : router.replace(fallback));

export const goBack = () => goBackOr('/');

/** The top bar of a pushed screen. It leaves the top safe area to the screen. */
export function ScreenHeader({ title, rightContent, onBack = goBack }: ScreenHeaderProps) {
  const { colors } = useTheme();
  const { t } = useLocalization();
  const reading = useReadingDirection();

  return (
    <View style={[styles.bar, reading.row, { borderBottomColor: colors.border }]}>
      <IconButton
        icon={ArrowLeft}
        iconSize={22}
        label={t('actions.back')}
        hitSlop={4}
        haptic="lightImpact"
        onPress={() => onBack()}
        style={reading.isRtl && styles.turned}
      />
      <Text
        role="heading"
        numberOfLines={1}
        ellipsizeMode="tail"
        size={24}
        weight="serif"
        style={styles.title}
      >
        {title}
      </Text>
      {rightContent ? (
        <View style={[styles.right, reading.row]}>{rightContent}</View>
      ) : (
        <View style={styles.spacer} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    minHeight: 56,
    alignItems: 'center',
    paddingHorizontal: 8,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  spacer: { width: 44 },
  turned: { transform: [{ rotate: '180deg' }] },
  title: { flex: 1, textAlign: 'center' },
  right: { alignItems: 'center' },
});
