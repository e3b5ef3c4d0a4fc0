import { type Href, router } from 'expo-router';
import ArrowLeft from 'lucide-react-native/icons/arrow-left';
import ArrowRight from 'lucide-react-native/icons/arrow-right';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { centredColumn } from './centredColumn';
import { IconButton } from './controls/IconButton';
import { Text } from './controls/Text';
import { useReadingDirection } from './hooks/useReadingDirection';
import { Row } from './Row';

export type ScreenHeaderProps = {
  /** Without this, the screen shows a larger title at the top of its content. */
  title?: string;
  actions?: ReactNode;
  backLabel?: string;
  /** Replaces going back, for example to ask first. Null while the screen can't be left. */
  onBack?: (() => void) | null;
};

// There is no previous screen if a browser has opened this one by its address.
export const goBackOr = (fallback: Href) => (router.canGoBack() ? router.back() : router.replace(fallback));

export const goBack = () => goBackOr('/');

/** The top bar of a screen, or of a modal above it. Its parent adds the space for the status bar. */
export function ScreenHeader({ title, actions, backLabel, onBack = goBack }: ScreenHeaderProps) {
  const { colors } = useTheme();
  const { t } = useLocalization();
  const { isRtl } = useReadingDirection();

  return (
    <View style={title !== undefined && [styles.titled, { borderBottomColor: colors.border }]}>
      <Row style={[centredColumn, styles.bar, title === undefined && styles.untitled]}>
        <IconButton
          icon={isRtl ? ArrowRight : ArrowLeft}
          iconSize={22}
          label={backLabel ?? t('actions.back')}
          hitSlop={4}
          haptic="lightImpact"
          disabled={!onBack}
          onPress={() => onBack?.()}
        />
        {title === undefined ? (
          <View style={styles.title} />
        ) : (
          <Text
            role="heading"
            numberOfLines={1}
            ellipsizeMode="tail"
            size={24}
            weight="serif"
            align="center"
            style={styles.title}
          >
            {title}
          </Text>
        )}
        <Row gap={title === undefined ? 4 : 0} style={styles.actions}>
          {actions}
        </Row>
      </Row>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { minHeight: 56, paddingHorizontal: 8 },
  titled: { borderBottomWidth: StyleSheet.hairlineWidth },
  untitled: { paddingEnd: 14 },
  title: { flex: 1 },
  // As wide as the back button, so that the title is centred.
  actions: { minWidth: 44, justifyContent: 'flex-end' },
});
