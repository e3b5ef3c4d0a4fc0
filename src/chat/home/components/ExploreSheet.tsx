/*
 * Shows a fixed list of suggestions in a panel at the bottom of an overlay window. It keeps no
 * state: the parent controls `visible`, and the window's close request, the accessibility escape
 * gesture, the close button and the backdrop all call the same `onClose`. The list also receives
 * it as `onBeforeAction`.
 */
import X from 'lucide-react-native/icons/x';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useCopy } from '@/i18n/useCopy';
import { useTheme } from '@/theme/ThemeProvider';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';
import { Backdrop } from '@/ui/overlay/Backdrop';
import { OverlayWindow } from '@/ui/overlay/OverlayWindow';
import { Row } from '@/ui/Row';
import { GENERAL_STARTS } from '../data/homeActions';
import { getHomeDesignCopy } from '../homeDesign.copy';
import { type HomeActionHandlers, HomeActionList } from './HomeActionList';

/**
 * The handlers are the same as for the list on the home screen, so a suggestion has the same
 * effect in both places.
 */
type Props = { visible: boolean; onClose: () => void; handlers: HomeActionHandlers };

/** Lists general suggestions. The sheet has no animation, so that a selected prompt is in the composer at once. */
export function ExploreSheet({ visible, onClose, handlers }: Props) {
  const { colors } = useTheme();
  // The larger value is used, not the sum: an inset of 34 gives a padding of 34, and an inset of 0
  // still leaves 20.
  const { bottom } = useSafeAreaInsets();
  const { explore, close } = useCopy(getHomeDesignCopy);

  return (
    <OverlayWindow visible={visible} label={explore} onRequestClose={onClose}>
      <View style={styles.window}>
        <View
          accessibilityViewIsModal
          onAccessibilityEscape={onClose}
          style={[styles.panel, { backgroundColor: colors.popover, paddingBottom: Math.max(bottom, 20) }]}
        >
          <Row style={styles.header}>
            <Text role="heading" size={25} weight="serif" align="start" style={styles.title}>
              {explore}
            </Text>
            <IconButton icon={X} label={close} color="mutedForeground" onPress={onClose} />
          </Row>
          <ScrollView keyboardShouldPersistTaps="handled" bounces={false} contentContainerStyle={styles.rows}>
            <HomeActionList actions={GENERAL_STARTS} handlers={handlers} onBeforeAction={onClose} />
          </ScrollView>
        </View>
        <Backdrop label={close} color={colors.scrim} onPress={onClose} />
      </View>
    </OverlayWindow>
  );
}

/**
 * The backdrop comes after the panel in the tree and would be drawn above it where they overlap,
 * hence the `zIndex`. The height limit keeps at least 15% of the window outside the panel; a
 * longer list scrolls.
 */
const styles = StyleSheet.create({
  window: { flex: 1, justifyContent: 'flex-end' },
  panel: {
    zIndex: 1,
    width: '100%',
    maxWidth: 640,
    maxHeight: '85%',
    alignSelf: 'center',
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
  },
  header: { paddingTop: 14, paddingStart: 24, paddingEnd: 10 },
  title: { flex: 1 },
  rows: { paddingHorizontal: 24 },
});
