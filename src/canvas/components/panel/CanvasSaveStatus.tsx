/*
 * Shows the state of saving as a small coloured pill with an icon or spinner and a label. A table
 * maps each status to its look, and 'idle' renders nothing. In compact layouts the label is hidden
 * from view but still rendered, so the status remains available as text.
 */
import Check from 'lucide-react-native/icons/check';
import CloudOff from 'lucide-react-native/icons/cloud-off';
import TriangleAlert from 'lucide-react-native/icons/triangle-alert';
import { StyleSheet, View } from 'react-native';
import { getCanvasToolbarCopy } from '@/canvas/copy/canvasToolbar.copy';
import type { CanvasSaveStatus as Status } from '@/canvas/data/workspace/syncedCanvas';
import { useCopy } from '@/i18n/useCopy';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Text } from '@/ui/controls/Text';
import { useIsCompact } from '@/ui/hooks/useLargeText';
import { defineMotion, MotionView } from '@/ui/motion/MotionView';

/**
 * Each status except 'idle' needs an entry here. `color` is a key of the theme colours and `label`
 * a key of the toolbar copy, and `as const` keeps them as literal types so that both lookups are
 * checked. A null `Icon` stands for the spinner. The label can differ from the status: 'error'
 * reads as `offline`.
 */
const LOOKS = {
  saving: { Icon: null, color: 'mutedForeground', label: 'saving' },
  saved: { Icon: Check, color: 'success', label: 'saved' },
  conflict: { Icon: TriangleAlert, color: 'warning', label: 'conflict' },
  error: { Icon: CloudOff, color: 'destructive', label: 'offline' },
} as const;

/**
 * Defined once outside the component, so renders share the same motion.
 */
const fadeIn = defineMotion({
  frames: { from: { opacity: 0 }, to: { opacity: 1 } },
  animationDuration: '160ms',
});

/** Not a `Tag`, which has no spinner and no fade. */
export function CanvasSaveStatus({ status }: { status: Status }) {
  const { colors } = useTheme();
  const copy = useCopy(getCanvasToolbarCopy);
  const isCompact = useIsCompact();
  // Comes after the hooks, which must run on each render, and before the lookup, since `LOOKS` has
  // no 'idle' entry. Going idle also unmounts the pill, whereas a change from 'saving' to 'saved'
  // keeps it mounted.
  if (status === 'idle') return null;
  const { Icon, label } = LOOKS[status];
  // The theme's actual colour, because `withAlpha` derives the background and border from it.
  const color = colors[LOOKS[status].color];

  return (
    <MotionView
      motion={fadeIn}
      style={[styles.pill, { backgroundColor: withAlpha(color, 0.1), borderColor: withAlpha(color, 0.2) }]}
    >
      <View style={styles.slot}>
        {Icon ? (
          <Icon size={12} color={color} />
        ) : (
          <View style={styles.spinner}>
            <ActivityIndicator size="small" color={color} />
          </View>
        )}
      </View>
      <Text
        role="status"
        size={10}
        weight="medium"
        color={color}
        numberOfLines={1}
        style={isCompact ? styles.forScreenReaders : styles.label}
      >
        {copy[label]}
      </Text>
    </MotionView>
  );
}

/**
 * `slot` has a fixed size, so the label doesn't move when the spinner gives way to an icon. The
 * spinner needs this too: a scale transform makes it look smaller but leaves its layout size
 * unchanged.
 */
const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 7,
    paddingVertical: 3,
    borderRadius: 999,
    borderWidth: StyleSheet.hairlineWidth,
  },
  slot: { width: 12, height: 12, alignItems: 'center', justifyContent: 'center' },
  spinner: { transform: [{ scale: 0.6 }] },
  label: { letterSpacing: 0.2 },
  // On a small screen or with large text, the title needs the space, so only screen readers get the status as text.
  forScreenReaders: { position: 'absolute', width: 1, height: 1, opacity: 0 },
});
