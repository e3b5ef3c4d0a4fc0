/*
 * Shows the used storage as figures above a bar, both coloured or worded by how close the limit
 * is. The widths of the row, the status and the figures are measured during layout and kept in
 * state, and each render compares them to decide whether the status is visible. Screen readers get
 * one label with status and figures, so they hear the status even while it is hidden.
 */
import { useState } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { formatBytes } from '@/library/data/formatBytes';
import type { LibraryStorage } from '@/library/data/galleryAsset';
import { getGalleryCopy } from '@/library/gallery.copy';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';

/**
 * The keys are also those of the status texts, so one `level` selects both the words and the
 * colours.
 */
const LEVEL_COLORS = {
  full: { text: 'destructive', bar: 'destructive' },
  near: { text: 'warning', bar: 'warning' },
  normal: { text: 'foreground', bar: 'primary' },
} as const;

/** The status is only shown in words if there is space for them. */
export function StorageMeter({ storage }: { storage: LibraryStorage | null }) {
  const { colors } = useTheme();
  const { inOwnDigits } = useLocalization();
  const statuses = useCopy(getGalleryCopy).storage;
  const [widths, setWidths] = useState({ row: 0, status: 0, usage: 0 });
  // The empty box keeps the minimum height of 32, so the content below moves less when the figures
  // arrive. This return has to stay below the hooks, which must run in each render.
  if (!storage) return <View aria-hidden style={styles.meter} />;

  const { usageBytes, limitBytes, percentUsed, isNearLimit, isOverLimit } = storage;
  // `isOverLimit` is checked first, so it wins when both flags are set.
  const level = isOverLimit ? 'full' : isNearLimit ? 'near' : 'normal';
  // Without a limit the text ends in "∞", and the bar below is left out, as there is nothing to
  // compare the usage with.
  const usage = inOwnDigits(`${formatBytes(usageBytes) || '0 B'} / ${formatBytes(limitBytes) || '∞'}`);
  // A width of 0 means not measured yet, so the status starts hidden. The 8 is the smallest gap
  // between the two texts: in a row of 300 with figures 120 wide, a status of up to 172 is shown.
  const statusFits = widths.status > 0 && widths.usage > 0 && widths.status + 8 <= widths.row - widths.usage;
  // The three parts report their widths separately, possibly before the next render. Updating from
  // `previous` keeps the others' results, where spreading `widths` could restore old ones.
  const measure =
    (part: keyof typeof widths) =>
    ({ nativeEvent: { layout } }: LayoutChangeEvent) =>
      setWidths((previous) => ({ ...previous, [part]: layout.width }));

  // The width of the bar is limited to the range from 0 to 100, so a usage of 130% fills the track
  // and goes no further.
  return (
    <View accessible role="img" aria-label={`${statuses[level]}. ${usage}`} style={styles.meter}>
      <Row onLayout={measure('row')} style={styles.texts}>
        {/* Positioned absolutely, so that its width can be measured even while it is hidden. */}
        <Text
          testID="storage-status"
          size={12}
          weight="medium"
          color={LEVEL_COLORS[level].text}
          numberOfLines={1}
          onLayout={measure('status')}
          style={[styles.status, !statusFits && styles.hidden]}
        >
          {statuses[level]}
        </Text>
        <View style={styles.space} />
        <Text size={12} color="mutedForeground" numberOfLines={1} onLayout={measure('usage')}>
          {usage}
        </Text>
      </Row>
      {limitBytes ? (
        <Row align="stretch" style={[styles.track, { backgroundColor: colors.muted }]}>
          <View
            style={{
              width: `${Math.min(100, Math.max(0, percentUsed))}%`,
              backgroundColor: colors[LEVEL_COLORS[level].bar],
            }}
          />
        </Row>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  meter: { minHeight: 32, justifyContent: 'center', gap: 8 },
  texts: { overflow: 'hidden' },
  status: { position: 'absolute' },
  hidden: { opacity: 0 },
  space: { flex: 1 },
  track: { height: 6, borderRadius: 3, overflow: 'hidden' },
});
