/*
 * Draws one saved version in a list: an icon and label for why it was saved, its age, and, if
 * present, the title of the active tab and a preview. The reason is first checked against the
 * known ones, and both the icon and the label follow from that. Restoring is left to the parent,
 * which gets the press and can disable the button.
 */
import Clock from 'lucide-react-native/icons/clock';
import Pencil from 'lucide-react-native/icons/pencil';
import RotateCcw from 'lucide-react-native/icons/rotate-ccw';
import RotateCw from 'lucide-react-native/icons/rotate-cw';
import Share from 'lucide-react-native/icons/share';
import Upload from 'lucide-react-native/icons/upload';
import WandSparkles from 'lucide-react-native/icons/wand-sparkles';
import { StyleSheet, View } from 'react-native';
import { getCanvasHistoryCopy } from '@/canvas/copy/canvasHistory.copy';
import { formatRelativeTime } from '@/canvas/data/panel/snapshotDays';
import type { CanvasSnapshotSummary } from '@/canvas/data/panel/snapshots';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { asOneOf } from '@/services/parse';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Icon } from '@/ui/controls/Icon';
import { Text } from '@/ui/controls/Text';
import { useNow } from '@/ui/hooks/useNow';

/**
 * The keys are the reasons that a snapshot can carry. Each also needs a text under `reasons` in
 * the history copy, or its row would have no label.
 */
const ICONS = {
  draft_created: Upload,
  assistant_update: WandSparkles,
  manual_edit: Pencil,
  artifact_published: Share,
  restore_backup: RotateCcw,
  restore_applied: RotateCw,
};
/**
 * `Object.keys` is typed as plain strings. The cast holds because the object is a literal with
 * just these keys.
 */
const REASONS = Object.keys(ICONS) as (keyof typeof ICONS)[];

/**
 * `onRestore` runs straight from the press, so any question to the user has to be asked by the
 * parent.
 */
type Props = { snapshot: CanvasSnapshotSummary; disabled: boolean; onRestore: () => void };

/** An earlier version of a document. Not a `ListRow`, which can't arrange the texts like this. */
export function SnapshotRow({ snapshot, disabled, onRestore }: Props) {
  const { colors } = useTheme();
  const { intlLocale } = useLocalization();
  // Passed to the formatter, so that the age is reckoned from the hook's time.
  const now = useNow();
  const copy = useCopy(getCanvasHistoryCopy);
  const { createdAt, activeTabTitle, preview } = snapshot;
  // A reason outside the list still gets a row: `manual_edit` becomes “Manual edit” with a pencil,
  // while an unknown `imported` would be shown as it is, with a clock.
  const reason = asOneOf(REASONS, snapshot.reason);
  const label = reason ? copy.reasons[reason] : snapshot.reason;

  // The optional texts use a ternary with null, not `&&`. An empty string would otherwise be left
  // as a child of a `View`, and React Native allows strings only inside `Text`.
  return (
    <View role="group" aria-label={label} style={[styles.row, { borderColor: colors.border }]}>
      <View style={[styles.tile, { backgroundColor: withAlpha(colors.primary, 0.1) }]}>
        <Icon source={reason ? ICONS[reason] : Clock} size={14} color="primary" />
      </View>
      <View style={styles.texts}>
        <View style={styles.head}>
          <Text size={14} weight="semiBold" style={styles.reason}>
            {label}
          </Text>
          <Text size={11} color="mutedForeground">
            {formatRelativeTime(createdAt, intlLocale, now)}
          </Text>
        </View>
        {activeTabTitle ? (
          <Text size={12} numberOfLines={1}>
            {activeTabTitle}
          </Text>
        ) : null}
        {preview ? (
          <Text size={12} lineHeight={16} color="mutedForeground" numberOfLines={2}>
            {preview}
          </Text>
        ) : null}
      </View>
      <Button
        variant="outline"
        size="small"
        textSize={12}
        iconSize={12}
        icon={RotateCw}
        label={copy.restore}
        accessibilityLabel={copy.restoreVersionA11y}
        disabled={disabled}
        onPress={onRestore}
        style={styles.restore}
      />
    </View>
  );
}

/**
 * `reason` grows to push the time to the far end. If both don't fit on one line, `flexWrap` moves
 * the time below.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: 10,
    paddingVertical: 12,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  tile: { width: 28, height: 28, alignItems: 'center', justifyContent: 'center', borderRadius: 8 },
  texts: { flex: 1, gap: 2 },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 8 },
  reason: { flexGrow: 1, flexShrink: 1 },
  restore: { alignSelf: 'center', paddingHorizontal: 10 },
});
