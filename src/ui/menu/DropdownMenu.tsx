/*
 * Draws a menu of options in an overlay window beside an anchor and reports the value of the
 * pressed row. The caller owns the open state: a non-null `anchor` shows the window and mounts the
 * card, and a null one removes both. The card estimates its height before it renders, gets its
 * place from `popoverLayout`, and scrolls the rows that don't fit. Pressing a row calls only
 * `onChoose`, so the caller also has to close the menu.
 */
import Check from 'lucide-react-native/icons/check';
import { type Ref, useRef } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { focusOnDesktop } from '@/services/device/input/focusOnDesktop';
import { useTheme } from '@/theme/ThemeProvider';
import { Icon, type IconSource } from '../controls/Icon';
import { Pressable } from '../controls/Pressable';
import { Text } from '../controls/Text';
import { useReadingDirection } from '../hooks/useReadingDirection';
import { Backdrop } from '../overlay/Backdrop';
import { OverlayWindow } from '../overlay/OverlayWindow';
import { type Anchor, popoverLayout } from './popoverLayout';

export type DropdownOption = {
  /** Unique within the menu. */
  value: string;
  label: string;
  /**
   * One subtitle raises the minimum height of all rows in the menu. It isn't part of the row's
   * accessibility label.
   */
  subtitle?: string;
  icon?: IconSource;
  /**
   * Changes only the colour of the icon and the label. The choice is reported like any other.
   */
  destructive?: boolean;
};

type DropdownMenuProps = {
  /** The position of the button that has opened the menu. Null while closed. */
  anchor: Anchor | null;
  label?: string;
  options: DropdownOption[];
  /**
   * If no option has this value, no row gets the check mark.
   */
  selectedValue?: string;
  width: number;
  align: 'left' | 'right';
  onChoose: (value: string) => void;
  /**
   * Called by the backdrop, the window's close request and the accessibility escape gesture, but
   * not when an option is chosen.
   */
  onClose: () => void;
  /** Called once the menu has disappeared, but not on Android. */
  onDismiss: () => void;
};

/**
 * Space above the first row and below the last. The height estimate counts it twice, so it has to
 * match the style of the rows.
 */
const PADDING = 4;

/** The menu of an `InlineDropdown`. */
export function DropdownMenu({ anchor, label, onClose, onDismiss, ...card }: DropdownMenuProps) {
  const { t } = useLocalization();
  return (
    <OverlayWindow visible={anchor !== null} label={label} onRequestClose={onClose} onDismiss={onDismiss}>
      {anchor ? <MenuCard {...card} anchor={anchor} onClose={onClose} /> : null}
      <Backdrop label={t('sidebar.closeMenu')} onPress={onClose} />
    </OverlayWindow>
  );
}

type MenuCardProps = Omit<DropdownMenuProps, 'anchor' | 'label' | 'onDismiss'> & { anchor: Anchor };

function MenuCard({ anchor, options, selectedValue, width, align, onChoose, onClose }: MenuCardProps) {
  const { colors, fontScale, systemFontScale } = useTheme();
  const window = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const selected = useRef<View>(null);
  // Lets only the first focus jump to the selected row; otherwise the arrow keys could never leave
  // it. The card is unmounted while the menu is closed, so each opening starts again with false.
  const hasHadFocus = useRef(false);

  /**
   * Browsers focus the first option of a new menu, and Enter would choose it. Before that, a sheet below the menu would
   * take the focus back.
   */
  function moveFirstFocus() {
    if (!hasHadFocus.current) requestAnimationFrame(() => focusOnDesktop(selected.current));
    // Set at once and not in the frame callback, because focusing the selected row triggers
    // `onFocus` again.
    hasHadFocus.current = true;
  }

  // Estimated, because the menu is placed before it is rendered.
  const rowHeight =
    (options.some((option) => option.subtitle) ? 64 : 52) * Math.max(1, systemFontScale * fontScale);
  // Three options without subtitles at normal text size give 3 × 52 + 2 × 4 = 164, and with a
  // subtitle in any of them 3 × 64 + 8 = 200. A text scale below 1 doesn't make the estimate
  // smaller.
  const height = options.length * rowHeight + 2 * PADDING;
  const layout = popoverLayout(anchor, window, width, height, align, insets);

  return (
    <View
      // In such a group of buttons, the arrow keys move the focus.
      role="toolbar"
      onFocus={moveFirstFocus}
      accessibilityViewIsModal
      onAccessibilityEscape={onClose}
      style={[
        styles.card,
        { left: layout.left, top: layout.top, width: layout.width, maxHeight: layout.maxHeight },
        { backgroundColor: colors.popover, borderColor: colors.border },
      ]}
    >
      <ScrollView
        keyboardShouldPersistTaps="handled"
        bounces={false}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={styles.rows}
      >
        {options.map((option) => (
          <MenuOption
            key={option.value}
            option={option}
            ref={option.value === selectedValue ? selected : null}
            isSelected={option.value === selectedValue}
            minHeight={rowHeight}
            onPress={() => onChoose(option.value)}
          />
        ))}
      </ScrollView>
    </View>
  );
}

type MenuOptionProps = {
  ref: Ref<View>;
  option: DropdownOption;
  isSelected: boolean;
  /**
   * The same estimate that placed the menu. It is only a minimum, so a label that wraps can still
   * make its row higher.
   */
  minHeight: number;
  onPress: () => void;
};

function MenuOption({ ref, option, isSelected, minHeight, onPress }: MenuOptionProps) {
  const { label, subtitle, icon, destructive } = option;
  const { colors } = useTheme();
  const reading = useReadingDirection();

  return (
    <Pressable
      ref={ref}
      accessibilityLabel={label}
      selected={isSelected}
      onPress={onPress}
      style={[styles.row, reading.row, { minHeight }]}
    >
      {icon ? <Icon source={icon} size={16} color={destructive ? 'destructive' : 'foreground'} /> : null}
      <View style={styles.texts}>
        <Text size={14} weight="medium" color={destructive ? 'destructive' : 'foreground'} align="start">
          {label}
        </Text>
        {subtitle ? (
          <Text size={12} color="mutedForeground" align="start">
            {subtitle}
          </Text>
        ) : null}
      </View>
      {isSelected ? <Check size={16} color={colors.primary} /> : null}
    </Pressable>
  );
}

/**
 * The backdrop comes after the card in the window, so the card needs its `zIndex` to stay above it
 * and receive presses.
 */
const styles = StyleSheet.create({
  card: {
    position: 'absolute',
    zIndex: 1,
    borderRadius: 12,
    borderWidth: StyleSheet.hairlineWidth,
    overflow: 'hidden',
    boxShadow: '0 6px 20px rgba(0, 0, 0, 0.22)',
  },
  rows: { paddingVertical: PADDING },
  row: { alignItems: 'center', gap: 10, paddingHorizontal: 14, paddingVertical: 8 },
  texts: { flex: 1, gap: 2 },
});
