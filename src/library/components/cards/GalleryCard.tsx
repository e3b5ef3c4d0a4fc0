/*
 * Renders one library file as a pressable card with a preview, a badge and two texts. The asset's
 * type decides the badge, and `wide` decides the shape of the preview and whether the texts may be
 * cut off. The subtitle is built once and serves both as visible text and as the end of the
 * accessibility label. `OriginBadge` reads its own theme and copy, so the card only tells it
 * whether the file was uploaded.
 */
import CloudUpload from 'lucide-react-native/icons/cloud-upload';
import Play from 'lucide-react-native/icons/play';
import Sparkles from 'lucide-react-native/icons/sparkles';
import { StyleSheet, View } from 'react-native';
import { formatLocaleDate } from '@/i18n/format';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { formatBytes } from '@/library/data/formatBytes';
import type { GalleryAsset } from '@/library/data/galleryAsset';
import { getGalleryCopy } from '@/library/gallery.copy';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';
import { AssetPreview } from './AssetPreview';
import { GridCard, TwoLineTitle } from './GridCard';

type Props = {
  /**
   * Its `asset_type` also picks the first part of the subtitle from `copy.tabs`, so each type
   * needs an entry there.
   */
  asset: GalleryAsset;
  /** Whether the card is the only one in its row. */
  wide: boolean;
  onPress: () => void;
};

/**
 * A wide card shows its whole title and subtitle, as it has no neighbour to line up with. A narrow
 * one reserves two lines for the title and keeps the subtitle to one.
 */
export function GalleryCard({ asset, wide, onPress }: Props) {
  const { colors } = useTheme();
  const { intlLocale, inOwnDigits } = useLocalization();
  const copy = useCopy(getGalleryCopy);
  const type = asset.asset_type;
  const title = asset.title ?? copy.asset.untitled;
  const date = formatLocaleDate(intlLocale, asset.created_at, { month: 'short', day: 'numeric' });
  const size = inOwnDigits(formatBytes(asset.file_size_bytes));
  // Empty parts are dropped before joining, so a file without a size reads as type and date with a
  // single dot between them, not two.
  const subtitle = [copy.tabs[type], size, date].filter(Boolean).join(' · ');

  // The label starts with the title or, without one, a wording of its own that differs from the
  // visible `untitled`. A preview 320 wide is 200 high in a wide card and 320 high otherwise.
  // Files of type `file` get no badge.
  return (
    <GridCard accessibilityLabel={`${asset.title ?? copy.asset.itemUntitled}. ${subtitle}`} onPress={onPress}>
      <View style={{ aspectRatio: wide ? 1.6 : 1, overflow: 'hidden', backgroundColor: colors.muted }}>
        <AssetPreview asset={asset} />
        <Row style={styles.badges}>
          {type === 'image' ? <OriginBadge isUpload={asset.source === 'upload'} /> : null}
          {type === 'video' || type === 'audio' ? (
            <View style={[styles.play, { backgroundColor: colors.scrim }]}>
              <Play size={12} color="#ffffff" fill="#ffffff" />
            </View>
          ) : null}
        </Row>
      </View>
      <View style={styles.texts}>
        {wide ? (
          <Text size={14} lineHeight={19} weight="medium" align="start">
            {title}
          </Text>
        ) : (
          <TwoLineTitle size={14} weight="medium">
            {title}
          </TwoLineTitle>
        )}
        <Text size={12} color="mutedForeground" align="start" numberOfLines={wide ? undefined : 1}>
          {subtitle}
        </Text>
      </View>
    </GridCard>
  );
}

function OriginBadge({ isUpload }: { isUpload: boolean }) {
  const { colors } = useTheme();
  const { origin } = useCopy(getGalleryCopy);
  // Ink and fill are chosen as a pair, so change them together to keep the label readable. The
  // fills are slightly see-through, because the badge lies on top of the preview.
  const { Mark, label, ink, fill } = isUpload
    ? {
        Mark: CloudUpload,
        label: origin.uploaded,
        ink: colors.mutedForeground,
        fill: withAlpha(colors.background, 0.72),
      }
    : {
        Mark: Sparkles,
        label: origin.aiGenerated,
        ink: colors.primaryForeground,
        fill: withAlpha(colors.primary, 0.92),
      };
  // The label may shrink and end in an ellipsis, so a long translation stays within the badge's
  // 85% of the row.
  return (
    <Row gap={4} style={[styles.origin, { backgroundColor: fill }]}>
      <Mark size={11} color={ink} />
      <Text
        testID="origin-badge"
        size={10}
        weight="semiBold"
        color={ink}
        numberOfLines={1}
        style={styles.shrink}
      >
        {label}
      </Text>
    </Row>
  );
}

/**
 * `badges` is pinned on both sides to give the row a definite width, which the percentage in
 * `origin` is measured against. The radius of `play` is half its size, which makes it a circle.
 */
const styles = StyleSheet.create({
  badges: { position: 'absolute', top: 8, left: 8, right: 8 },
  play: { width: 26, height: 26, borderRadius: 13, alignItems: 'center', justifyContent: 'center' },
  origin: { maxWidth: '85%', paddingHorizontal: 8, paddingVertical: 3, borderRadius: 999 },
  shrink: { flexShrink: 1 },
  texts: { gap: 2, padding: 10 },
});
