/*
 * Shows a file in the way its type calls for: a zoomable image, a video player, an audio player
 * with a cover, or a document card. `AssetStage` picks the component from `STAGES`, and `Picture`
 * loads the remote pictures for them with the account's source and cache policy. Video and audio
 * measure their space with `useMeasuredHeight` and are laid out again once it is known. The load
 * state lives in the stage, so the caller has to give each file its own `key` to start afresh.
 */
import ExternalLink from 'lucide-react-native/icons/external-link';
import FileText from 'lucide-react-native/icons/file-text';
import { useEffect, useState } from 'react';
import { type LayoutChangeEvent, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { AudioIdentityTile } from '@/library/components/cards/AudioIdentityTile';
import { openAssetFile } from '@/library/data/assetActions';
import { getExtensionLabel } from '@/library/data/fileNames';
import type { GalleryAsset } from '@/library/data/galleryAsset';
import { getGalleryCopy } from '@/library/gallery.copy';
import { AudioPlayer } from '@/media/components/AudioPlayer';
import { VideoPlayer } from '@/media/components/VideoPlayer';
import { RemoteImage } from '@/services/device/media/RemoteImage';
import type { RemoteImageProps } from '@/services/device/media/RemoteImage.types';
import { useProtectedMedia } from '@/services/links/useProtectedMedia';
import { onBackOnline } from '@/services/useNetworkStatus';
import { useTheme } from '@/theme/ThemeProvider';
import { Card } from '@/ui/Card';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Button } from '@/ui/controls/Button';
import { Icon } from '@/ui/controls/Icon';
import { Text } from '@/ui/controls/Text';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { ZoomableImageViewport } from '@/ui/pictures/ZoomableImageViewport';

type Props = { asset: GalleryAsset; hasNeighbours: boolean };

/**
 * Limits the cover, the audio player and the document card alike, so that they line up on wide
 * screens.
 */
const MAX_COVER_SIZE = 420;
/** The height that the buttons to the neighbouring files need below an audio player. */
const ARROW_STRIP = 60;

/**
 * The components below are function declarations, which are hoisted, so the table can refer to
 * them here. A new asset type needs an entry.
 */
const STAGES = { image: ImageStage, video: VideoStage, audio: AudioStage, file: FileStage };

/** The upper part of the lightbox: a file's picture, player or preview. */
export function AssetStage(props: Props) {
  const Stage = STAGES[props.asset.asset_type];
  return <Stage {...props} />;
}

/** The height is 0 until it is measured. */
function useMeasuredHeight() {
  // Layout events that differ by half a unit or less keep the old value, so React skips the
  // render: 300 stays 300 after 300.4, but becomes 301 after 301. Without this, rounding could
  // make a size that depends on the measurement trigger layout again and again.
  const [height, setHeight] = useState(0);
  const onLayout = ({ nativeEvent: { layout } }: LayoutChangeEvent) =>
    setHeight((previous) => (Math.abs(layout.height - previous) > 0.5 ? layout.height : previous));
  return [height, onLayout] as const;
}

/**
 * `image` is spread last, so a caller can replace the fade and the style, as the image and
 * document stages do. The account is part of the recycling key, so a recycled view doesn't keep a
 * picture from another account.
 */
function Picture({ id, uri, ...image }: Omit<RemoteImageProps, 'source'> & { id: string; uri: string }) {
  const { sourceFor, cachePolicyFor, accountKey } = useProtectedMedia();
  return (
    <RemoteImage
      source={sourceFor(uri)}
      cachePolicy={cachePolicyFor(uri)}
      recyclingKey={`${accountKey}:${id}`}
      fadeMs={150}
      style={StyleSheet.absoluteFill}
      {...image}
    />
  );
}

function ImageStage({ asset }: Props) {
  const { colors } = useTheme();
  const { imageAlt } = useCopy(getGalleryCopy).asset;
  // Can go from `failed` to `done`, as a later attempt may succeed. It doesn't return to
  // `running`, so the spinner isn't shown again during a retry.
  const [loadState, setLoadState] = useState<'running' | 'done' | 'failed'>('running');
  const [attempt, setAttempt] = useState(0);
  const hasFailed = loadState === 'failed';
  // Listens only after a failure. Each return of the connection raises `attempt`, which is the
  // `key` of the original picture, so it mounts again and makes a new request. A repeated failure
  // leaves the state as it is, and the listener stays for the next time.
  useEffect(
    () => (hasFailed ? onBackOnline(() => setAttempt((count) => count + 1)) : undefined),
    [hasFailed],
  );
  const placeholder = asset.thumbnail_url ?? asset.preview_url;
  // `Number` turns null into 0 and undefined into NaN. Both fail the comparison, so a missing side
  // counts as unknown.
  const isSizeKnown = Number(asset.width) > 0 && Number(asset.height) > 0;
  // The hidden view uses opacity instead of being removed, because the picture has to be mounted
  // to load. The spinner sits outside the viewport, so it doesn't zoom, and it lets touches
  // through.
  return (
    <>
      <ZoomableImageViewport style={styles.fill}>
        <View
          // Without a known size, the image is only shown once it has loaded.
          style={[StyleSheet.absoluteFill, loadState === 'running' && !isSizeKnown && styles.hidden]}
        >
          {/* The placeholder stays if the device can't show the original file. */}
          {placeholder && loadState !== 'done' ? <Picture id={asset.id} uri={placeholder} /> : null}
          <Picture
            key={attempt}
            id={asset.id}
            uri={asset.public_url}
            alt={asset.title ?? imageAlt}
            isZoomable
            // A fade would begin after the placeholder is gone.
            fadeMs={placeholder ? 0 : 150}
            onLoad={() => setLoadState('done')}
            onError={() => setLoadState('failed')}
          />
        </View>
      </ZoomableImageViewport>
      {loadState === 'running' && !placeholder ? (
        <View style={styles.spinner}>
          <ActivityIndicator color={colors.mutedForeground} />
        </View>
      ) : null}
    </>
  );
}

/**
 * Until the first layout the height is 0, which is passed on as no limit rather than as a player
 * without height.
 */
function VideoStage({ asset }: Props) {
  const [height, onLayout] = useMeasuredHeight();
  return (
    <View onLayout={onLayout} style={styles.centred}>
      <VideoPlayer url={asset.public_url} chatId={asset.chat_id} autoPlay maxHeight={height || undefined} />
    </View>
  );
}

function AudioStage({ asset, hasNeighbours }: Props) {
  const window = useWindowDimensions();
  const { songCover } = useCopy(getGalleryCopy).asset;
  const [stageHeight, onStageLayout] = useMeasuredHeight();
  const [playerHeight, onPlayerLayout] = useMeasuredHeight();
  const { coverImageUrl: cover, kind } = asset.metadata;
  const arrowStrip = hasNeighbours ? ARROW_STRIP : 0;
  // The stage's measured height includes its bottom padding, so the strip has to be subtracted
  // too. While either height is still 0, the space counts as unlimited and the window alone sets
  // the size.
  const availableHeight = stageHeight && playerHeight ? stageHeight - arrowStrip - playerHeight : Infinity;
  // In a 390 × 844 window with a stage of 500, a player of 140 and neighbours, the limits are 326,
  // 287, 420 and 300, so the cover is about 287 wide.
  const coverSize = Math.min(window.width - 64, window.height * 0.34, MAX_COVER_SIZE, availableHeight);

  // On a low stage the space can shrink to 0 or less; the cover is then left out and the player
  // remains. Any kind other than `music` plays as speech, and the known duration is passed on just
  // for music, in milliseconds: 180 seconds become 180000.
  return (
    <View onLayout={onStageLayout} style={[styles.centred, { paddingBottom: arrowStrip }]}>
      {coverSize > 0 ? (
        <View style={[styles.cover, { width: coverSize, height: coverSize }]}>
          {cover ? (
            <Picture id={asset.id} uri={cover} alt={asset.title ?? songCover} fit="cover" />
          ) : (
            <AudioIdentityTile asset={asset} />
          )}
        </View>
      ) : null}
      <View onLayout={onPlayerLayout} style={styles.player}>
        <AudioPlayer
          url={asset.public_url}
          chatId={asset.chat_id}
          kind={kind === 'music' ? 'music' : 'speech'}
          title={asset.prompt ?? asset.title}
          autoPlay
          knownDurationMs={kind === 'music' && asset.duration_seconds ? asset.duration_seconds * 1000 : null}
        />
      </View>
    </View>
  );
}

function FileStage({ asset }: Props) {
  const copy = useCopy(getGalleryCopy);
  const [isOpening, open] = useSingleFlight(openAssetFile);
  // A preview is cropped from the top, so the start of the page stays in view. Card and preview
  // can both shrink below their usual height when the stage is low.
  return (
    <View style={styles.centred}>
      <Card style={styles.file}>
        {asset.preview_url ? (
          <Picture
            id={asset.id}
            uri={asset.preview_url}
            alt={asset.title ?? copy.asset.documentPreviewAlt}
            fit="cover"
            anchor="top"
            style={styles.preview}
          />
        ) : (
          <Icon source={FileText} size={56} color="mutedForeground" />
        )}
        <Text weight="semiBold" color="mutedForeground">
          {getExtensionLabel(asset, copy)}
        </Text>
        <Button
          variant="soft"
          icon={ExternalLink}
          label={copy.lightbox.download}
          busy={isOpening}
          onPress={() => open(asset)}
        />
      </Card>
    </View>
  );
}

/**
 * `centred` fills the stage, so its measured height is the space on offer and not the height of
 * the player inside it.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  hidden: { opacity: 0 },
  centred: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 16 },
  spinner: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  cover: { borderRadius: 20, overflow: 'hidden' },
  player: { width: '100%', maxWidth: MAX_COVER_SIZE, paddingTop: 12 },
  file: { width: '100%', maxWidth: MAX_COVER_SIZE, flexShrink: 1, alignItems: 'center', marginVertical: 8 },
  preview: { alignSelf: 'stretch', height: 220, flexShrink: 1, borderRadius: 10, overflow: 'hidden' },
});
