/*
 * Lays out the chat's header as two button groups with a flexible space between them. What the
 * buttons do and what fills the slots comes from the caller; the bar itself only supplies the
 * look, the labels and the haptics.
 */
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import Menu from 'lucide-react-native/icons/menu';
import Plus from 'lucide-react-native/icons/plus';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { IconButton } from '@/ui/controls/IconButton';

type ChatTopBarProps = {
  /**
   * Not called while `onBack` is set, because the same button then goes back.
   */
  onMenuPress: () => void;
  onCreatePress: () => void;
  /** If this is set, the menu button becomes a back button. */
  onBack?: () => void;
  /**
   * Sits in the right group, between the create button and `rightSlot`.
   */
  effortPill?: ReactNode;
  /** Shown in the space between the buttons. */
  centerSlot?: ReactNode;
  /** Shown as the last button. */
  rightSlot?: ReactNode;
};

export function ChatTopBar({
  onMenuPress,
  onCreatePress,
  onBack,
  effortPill,
  centerSlot,
  rightSlot,
}: ChatTopBarProps) {
  const { colors } = useTheme();
  const { t } = useLocalization();
  // Shared by both groups, so they keep the same background and border in each theme.
  const surface = [styles.surface, { backgroundColor: colors.card, borderColor: colors.border }];

  return (
    <View style={styles.bar}>
      <View style={surface}>
        <IconButton
          icon={onBack ? ChevronLeft : Menu}
          label={t(onBack ? 'sidebar.home' : 'sidebar.allChats')}
          size={44}
          iconSize={20}
          color="foreground"
          haptic="lightImpact"
          onPress={onBack ?? onMenuPress}
        />
      </View>
      <View style={styles.center}>{centerSlot}</View>
      <View style={surface}>
        <IconButton
          icon={Plus}
          label={t('sidebar.create')}
          size={44}
          iconSize={20}
          color="foreground"
          haptic="mediumImpact"
          onPress={onCreatePress}
        />
        {effortPill}
        {rightSlot}
      </View>
    </View>
  );
}

/**
 * With `box-none` the bar and its centre take no touches themselves, so the gaps let them through
 * to what lies behind, while the buttons still respond. A button of 44 and two hairline borders is
 * at most 46 high, so the radius of 23 makes the ends fully round.
 */
const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    gap: 8,
    paddingHorizontal: 16,
    paddingVertical: 7,
    pointerEvents: 'box-none',
  },
  surface: {
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 23,
    borderWidth: StyleSheet.hairlineWidth,
  },
  center: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'box-none',
  },
});
