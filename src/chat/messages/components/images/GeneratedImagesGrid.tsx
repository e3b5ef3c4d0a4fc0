/*
 * Shows the images that a reply has generated, and the one that was pressed in a viewer with
 * buttons to save and share it. The grid owns both the image sources and the viewed image and
 * passes the sources down, so a tile, its retry and the viewer work on the same loading state. A
 * tile whose image has failed turns into a card with a retry button, and the others stay as they
 * are.
 */
import Download from 'lucide-react-native/icons/download';
import Proportions from 'lucide-react-native/icons/proportions';
import Share from 'lucide-react-native/icons/share-2';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { saveShownImage, shareGeneratedImage } from '@/chat/messages/data/imageActions';
import type { GeneratedImage } from '@/chat/messages/data/media';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { chatTexts } from '@/i18n/chatTexts.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { ImageViewer, preloadImageViewer } from '@/media/components/ImageViewer';
import { MediaFailureCard } from '@/media/components/MediaFailureCard';
import { PrivateImage } from '@/media/components/PrivateImage';
import { useMediaFrame } from '@/media/components/useMediaFrame';
import { type PrivateImages, usePrivateImages } from '@/media/components/usePrivateImages';
import { clampMediaAspect, MEDIA_CORNER_RADIUS } from '@/media/data/mediaFrame';
import { haptics } from '@/services/device/system/haptics';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { ImageRows } from './ImageRows';

type GeneratedImagesGridProps = { images: GeneratedImage[]; chatId?: string | null };

/** A single image keeps its shape, several are squares. */
export function GeneratedImagesGrid({ images, chatId }: GeneratedImagesGridProps) {
  const privateImages = usePrivateImages(chatId);
  const [viewed, setViewed] = useState<GeneratedImage | null>(null);
  // An empty list renders nothing. The check stands below the hooks, so that they run in either
  // case.
  const [single] = images;
  if (!single) return null;

  // Used for both layouts. `isSingle` depends on the number of images, not on the row, so the last
  // of three is still a square.
  const tile = (image: GeneratedImage) => (
    <ImageTile
      image={image}
      privateImages={privateImages}
      isSingle={images.length === 1}
      onPress={() => {
        haptics.lightImpact();
        setViewed(image);
      }}
    />
  );
  return (
    <View style={styles.grid}>
      {images.length === 1 ? tile(single) : <ImageRows items={images} renderItem={tile} />}
      {viewed ? (
        <GeneratedImageViewer image={viewed} privateImages={privateImages} onClose={() => setViewed(null)} />
      ) : null}
    </View>
  );
}

type TileProps = {
  image: GeneratedImage;
  privateImages: PrivateImages;
  /**
   * Allows the tile its own shape and the size chip; in a grid, a failed image also gets the
   * compact card.
   */
  isSingle: boolean;
  onPress: () => void;
};

function ImageTile({ image, privateImages, isSingle, onPress }: TileProps) {
  const { url, width, height } = image;
  const { colors } = useTheme();
  const text = useIosUiCopy(chatTexts);
  // A single image keeps its proportions within the limits of `clampMediaAspect`, so very long or
  // flat images don't take over the chat. In a grid the ratio is 1.
  const aspect = isSingle ? clampMediaAspect(width, height) : 1;
  const frame = useMediaFrame(aspect);
  // Checked after the hooks, because an image can fail and recover while the tile is mounted. The
  // card gets the same aspect as the image, so the swap keeps the tile's shape.
  if (privateImages.hasFailed(url)) {
    const retry = () => {
      haptics.lightImpact();
      privateImages.retry(url);
    };
    return <MediaFailureCard kind="image" aspect={aspect} compact={!isSingle} onRetry={retry} />;
  }

  return (
    <Pressable
      role="imagebutton"
      accessibilityLabel={text('Generated image — open fullscreen')}
      onPressIn={preloadImageViewer}
      onPress={onPress}
      feedback={styles.pressed}
      style={[styles.tile, frame, { backgroundColor: colors.muted }]}
    >
      <PrivateImage images={privateImages} url={url} fadeMs={300} style={StyleSheet.absoluteFill} />
      {isSingle && width > 0 && height > 0 && width !== height ? (
        <SizeChip width={width} height={height} />
      ) : null}
    </Pressable>
  );
}

/**
 * Names the real size, which the clamped frame may not reveal. `ImageTile` shows it only for a
 * single image with known sides that differ: 1536 × 1024 gets a chip, 1024 × 1024 doesn't.
 */
function SizeChip({ width, height }: { width: number; height: number }) {
  const { colors } = useTheme();
  const size = `${width} × ${height}`;
  return (
    <View style={[styles.chip, { backgroundColor: withAlpha(colors.background, 0.72) }]}>
      <Proportions size={12} color={colors.mutedForeground} />
      <Text size={11} weight="semiBold" color="mutedForeground">
        {size}
      </Text>
    </View>
  );
}

type ViewerProps = { image: GeneratedImage; privateImages: PrivateImages; onClose: () => void };

function GeneratedImageViewer({ image: { url }, privateImages, onClose }: ViewerProps) {
  const copy = useCopy(getChatSecondaryCopy);
  // Put together at each render, so saving and sharing use the source that is current then, for
  // example after a link was renewed.
  const shown = { url, source: privateImages.sourceOf(url), chatId: privateImages.chatId };
  // Saving and sharing have a flag each, so one button can be busy while the other still works.
  const [isSaving, save] = useSingleFlight(() => saveShownImage(shown, copy));
  const [isSharing, share] = useSingleFlight(() => shareGeneratedImage(shown, copy));
  const alt = copy.text('media.generatedImage');

  return (
    <ImageViewer
      label={alt}
      onClose={onClose}
      actions={[
        { label: copy.text('media.saveImage'), icon: Download, isBusy: isSaving, onPress: save },
        { label: copy.text('media.shareImage'), icon: Share, isBusy: isSharing, onPress: share },
      ]}
    >
      <PrivateImage
        images={privateImages}
        url={url}
        alt={alt}
        fadeMs={200}
        isZoomable
        style={styles.viewed}
      />
    </ImageViewer>
  );
}

/**
 * The chip lies on top of the tile, and with `pointerEvents` set to none, a press on it still
 * opens the image. Its radius is larger than its height, which makes its ends round.
 */
const styles = StyleSheet.create({
  grid: { marginVertical: 12 },
  tile: { borderRadius: MEDIA_CORNER_RADIUS, overflow: 'hidden' },
  pressed: { opacity: 0.9 },
  chip: {
    position: 'absolute',
    left: 12,
    bottom: 12,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: 8,
    paddingVertical: 4,
    borderRadius: 999,
    pointerEvents: 'none',
  },
  viewed: { width: '100%', height: '100%' },
});
