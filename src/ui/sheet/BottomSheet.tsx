import X from 'lucide-react-native/icons/x';
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Pressable } from '../controls/Pressable';
import { Text } from '../controls/Text';
import { useReadingDirection } from '../hooks/useReadingDirection';
import { Backdrop } from '../overlay/Backdrop';
import { OverlayWindow } from '../overlay/OverlayWindow';
import { SheetActionsContext } from './sheetActions';
import { useHeldHeight } from './useHeldHeight';
import { useSheetDismissPan } from './useSheetDismissPan';
import { useSheetHandoff } from './useSheetHandoff';

type BottomSheetProps = {
  visible: boolean;
  /** Called once the sheet has left; set `visible` to false in it, and keep the sheet mounted. */
  onClose: () => void;
  title?: string;
  description?: string;
  /** Stands 8 points from the sheet's edges, as suits rows with a highlight; the title stands at 20. */
  children?: ReactNode;
  /** Stays in view below the scrolling content. */
  footer?: ReactNode;
};

/** Clear space above the tallest sheet, and below the content where the device asks for none. */
const EDGE = 16;

export function BottomSheet({ visible, onClose, title, description, children, footer }: BottomSheetProps) {
  const { colors } = useTheme();
  const window = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const pan = useSheetDismissPan(onClose, visible);
  const { handOff, onDismiss } = useSheetHandoff(visible, pan.requestClose);
  const held = useHeldHeight(visible);

  return (
    <OverlayWindow visible={visible} label={title} onRequestClose={pan.requestClose} onDismiss={onDismiss}>
      <GestureHandlerRootView style={[styles.window, { paddingTop: insets.top + EDGE }]}>
        <Animated.View style={[StyleSheet.absoluteFill, pan.backdropStyle]}>
          <Backdrop hidden color={colors.scrim} onPress={pan.requestClose} />
        </Animated.View>
        <Animated.View
          accessibilityViewIsModal
          onAccessibilityEscape={pan.requestClose}
          onLayout={held.onLayout}
          style={[
            styles.sheet,
            {
              backgroundColor: colors.popover,
              borderColor: withAlpha(colors.border, 0.6),
              maxHeight: window.height - insets.top - EDGE,
              paddingBottom: Math.max(insets.bottom, EDGE),
            },
            held.style,
            pan.sheetStyle,
          ]}
        >
          <GestureDetector gesture={pan.dragGesture}>
            <View aria-hidden style={styles.handle}>
              <View style={[styles.bar, { backgroundColor: withAlpha(colors.mutedForeground, 0.3) }]} />
            </View>
          </GestureDetector>
          <SheetActionsContext value={{ close: pan.requestClose, select: handOff }}>
            <SheetHeader title={title} description={description} onClose={pan.requestClose} />
            <ScrollView
              style={styles.scroll}
              contentContainerStyle={styles.content}
              bounces={false}
              showsVerticalScrollIndicator={false}
              keyboardShouldPersistTaps="handled"
              keyboardDismissMode="interactive"
            >
              {children}
            </ScrollView>
            {footer ? <View style={styles.footer}>{footer}</View> : null}
          </SheetActionsContext>
        </Animated.View>
      </GestureHandlerRootView>
    </OverlayWindow>
  );
}

type SheetHeaderProps = { title?: string; description?: string; onClose: () => void };

function SheetHeader({ title, description, onClose }: SheetHeaderProps) {
  const { colors } = useTheme();
  const { t } = useLocalization();
  const reading = useReadingDirection();

  return (
    <View style={[styles.header, reading.row]}>
      <View style={styles.texts}>
        {title ? (
          <Text role="heading" size={25} weight="serif" align="start">
            {title}
          </Text>
        ) : null}
        {description ? (
          <Text size={13} lineHeight={18} color="mutedForeground" align="start">
            {description}
          </Text>
        ) : null}
      </View>
      <Pressable accessibilityLabel={t('actions.close')} onPress={onClose} style={styles.close}>
        <X size={20} color={colors.mutedForeground} />
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  window: { flex: 1, justifyContent: 'flex-end' },
  sheet: {
    width: '100%',
    maxWidth: 640,
    alignSelf: 'center',
    borderWidth: StyleSheet.hairlineWidth,
    borderBottomWidth: 0,
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
  },
  handle: { height: 20, alignItems: 'center', justifyContent: 'center' },
  bar: { width: 32, height: 4, borderRadius: 2 },
  header: { alignItems: 'flex-start', paddingHorizontal: 8, paddingBottom: 8 },
  texts: { flex: 1, gap: 4, paddingHorizontal: 12, paddingTop: 4 },
  close: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  scroll: { flexGrow: 0, flexShrink: 1 },
  content: { paddingHorizontal: 8 },
  // In a sheet that is held taller than its content the free space stands above the footer.
  footer: { marginTop: 'auto', paddingTop: 12, paddingHorizontal: 20 },
});
