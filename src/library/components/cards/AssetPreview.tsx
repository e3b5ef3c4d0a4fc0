/*
 * Fills a grid cell with the best preview that an asset offers. The render goes through its cases
 * in order: a notice after a failure, then the picture that `tileUri` finds, then a substitute for
 * the type, such as an audio tile, a video's still frame or a file icon. The state only records
 * which picture has loaded and which attempt has failed. Both are compared with the current asset
 * in each render, so nothing has to be reset when the cell gets another one.
 */
import FileSpreadsheet from 'lucide-react-native/icons/file-spreadsheet';
import FileText from 'lucide-react-native/icons/file-text';
import Film from 'lucide-react-native/icons/film';
import ImageOff from 'lucide-react-native/icons/image-off';
import { type PropsWithChildren, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { getExtensionLabel } from '@/library/data/fileNames';
import { type GalleryAsset, isPreviewPending, isSpreadsheetAsset } from '@/library/data/galleryAsset';
import { getGalleryCopy } from '@/library/gallery.copy';
import { getLibraryCopy } from '@/library/library.copy';
import { useStore } from '@/services/createStore';
import { RemoteImage } from '@/services/device/media/RemoteImage';
import { streamsProtectedVideos, VideoView } from '@/services/device/media/VideoView';
import { storageCacheKey } from '@/services/links/links';
import { useProtectedMedia } from '@/services/links/useProtectedMedia';
import { onBackOnline } from '@/services/useNetworkStatus';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Icon } from '@/ui/controls/Icon';
import { Text } from '@/ui/controls/Text';
import { refreshCount } from '@/ui/list/useRefresh';
import { SkeletonBox } from '@/ui/SkeletonBox';
import { AudioIdentityTile } from './AudioIdentityTile';

/** A video without a poster shows this frame as a still picture. */
const POSTER_FRAME = { positionMs: 500, isPlaying: false };
/** A larger video isn't downloaded just for that picture. */
const MAX_BYTES_FOR_POSTER = 10 * 1024 * 1024;
/**
 * The player's callbacks that aren't needed here share this one function, which stays the same
 * between renders.
 */
const doNothing = () => {};

/**
 * Finds the link of a still picture, or nothing if there is none. An image falls back from its
 * thumbnail to its preview and then to the file itself. For video and audio only a poster or cover
 * counts, as their public link isn't a picture. A pending image and a spreadsheet get null on
 * purpose, which leads to the notices at the end of the component.
 */
function tileUri(asset: GalleryAsset) {
  const { thumbnail_url, preview_url, public_url, metadata } = asset;
  return {
    image: isPreviewPending(asset) ? null : (thumbnail_url ?? preview_url ?? public_url),
    video: metadata.thumbnailUrl,
    audio: metadata.coverImageUrl,
    file: isSpreadsheetAsset(asset) ? null : preview_url,
  }[asset.asset_type];
}

/** The grid reuses this component for other files, so its state contains the key of the loaded picture. */
export function AssetPreview({ asset }: { asset: GalleryAsset }) {
  const { colors } = useTheme();
  const { t } = useLocalization();
  const copy = useCopy(getGalleryCopy);
  const { unavailable } = useCopy(getLibraryCopy);
  const { sourceFor, cachePolicyFor, accountKey } = useProtectedMedia();
  const [loadedKey, setLoadedKey] = useState<string>();
  // Holds an `attempt`, which changes more often than the `key` in `loadedKey`. A link that is
  // signed anew changes only `attempt`, so a loaded picture stays visible while a failed one is
  // tried again.
  const [failedKey, setFailedKey] = useState<string>();
  const type = asset.asset_type;
  const uri = tileUri(asset);
  // Some links are signed anew with every listing, so the key contains the part that stays the same. For the same picture,
  // `RemoteImage` doesn't call `onLoad` again.
  const key = [accountKey, asset.id, (uri && storageCacheKey(uri)) || uri].join(':');
  // A failed picture is loaded again with a new link or access token, when the user refreshes the library, and when they
  // are back online.
  const token = sourceFor(uri ?? asset.public_url)?.headers?.Authorization;
  const attempt = `${key} ${uri} ${token} ${useStore(refreshCount)}`;
  // Clearing the failure is enough for a retry, as the next render then shows the picture or video
  // again instead of the notice. What `onBackOnline` returns becomes the effect's cleanup.
  useEffect(() => onBackOnline(() => setFailedKey(undefined)), []);
  const markLoaded = () => setLoadedKey(key);
  // Records the attempt of the render this function belongs to. If an error for an earlier link
  // arrives late through an older handler, it doesn't match the current attempt and has no effect
  // on it.
  const markFailed = () => setFailedKey(attempt);
  // Rendered after the picture or video, so it covers them until `loadedKey` matches.
  const skeleton = loadedKey === key ? null : <SkeletonBox borderRadius={0} style={styles.skeleton} />;

  if (failedKey === attempt) {
    return (
      <Notice text={unavailable}>
        <Icon source={ImageOff} size={26} color="mutedForeground" />
      </Notice>
    );
  }

  if (uri) {
    // Used only for an asset whose title is null or undefined.
    const alts = {
      image: copy.asset.imageAlt,
      video: copy.asset.video,
      audio: copy.asset.songCover,
      file: getExtensionLabel(asset, copy),
    };
    // `recyclingKey` is the stable key and not the link, so a newly signed link still counts as
    // the same picture.
    return (
      <>
        <RemoteImage
          source={sourceFor(uri)}
          alt={asset.title ?? alts[type]}
          fit="cover"
          fadeMs={150}
          recyclingKey={key}
          cachePolicy={cachePolicyFor(uri)}
          onLoad={markLoaded}
          onError={markFailed}
          style={StyleSheet.absoluteFill}
        />
        {skeleton}
      </>
    );
  }

  // Only audio without a cover gets here, as a cover has been shown above.
  if (type === 'audio') return <AudioIdentityTile asset={asset} compact />;

  if (type === 'video') {
    const source = sourceFor(asset.public_url);
    // A source with headers is protected. Where the player can't stream such videos, even a single
    // frame costs the whole download.
    const loadsAllBytes = source?.headers !== undefined && !streamsProtectedVideos;
    // The limit is 10,485,760 bytes. A protected video of 12 MB shows the film icon here, while
    // one with an open link still shows its frame. A missing size becomes 0 or NaN, neither of
    // which is above the limit, so the frame is loaded.
    if (loadsAllBytes && Number(asset.file_size_bytes) > MAX_BYTES_FOR_POSTER) {
      return (
        <Notice text={getExtensionLabel(asset, copy)}>
          <Icon source={Film} size={26} color="mutedForeground" />
        </Notice>
      );
    }
    // `key` makes React create a new player when the cell gets another video, so no frame of the
    // previous one remains. The first status that the player reports removes the skeleton. Without
    // a source the cell stays empty.
    return source ? (
      <>
        <VideoView
          key={key}
          source={source}
          fit="cover"
          start={POSTER_FRAME}
          connect={doNothing}
          onStatus={markLoaded}
          onSize={doNothing}
          onError={markFailed}
          style={styles.frame}
        />
        {skeleton}
      </>
    ) : null;
  }

  // Images and files without a picture end up here. A spreadsheet shows its icon even while its
  // preview is pending, since `tileUri` wouldn't use that preview anyway.
  const isSpreadsheet = type === 'file' && isSpreadsheetAsset(asset);
  return isPreviewPending(asset) && !isSpreadsheet ? (
    <Notice text={t('contextUpload.processing')}>
      <ActivityIndicator color={colors.mutedForeground} />
    </Notice>
  ) : (
    <Notice text={getExtensionLabel(asset, copy)}>
      <View style={[styles.bubble, { backgroundColor: colors.card }]}>
        <Icon source={isSpreadsheet ? FileSpreadsheet : FileText} size={26} color="primary" />
      </View>
    </Notice>
  );
}

/**
 * Centres an icon or spinner above one line of text, for each state that has no picture to show.
 */
const Notice = ({ text, children }: PropsWithChildren<{ text: string }>) => (
  <View style={styles.notice}>
    {children}
    <Text size={12} weight="medium" color="mutedForeground" numberOfLines={1}>
      {text}
    </Text>
  </View>
);

/**
 * The skeleton and the video frame ignore touches, so that a press reaches whatever encloses the
 * preview.
 */
const styles = StyleSheet.create({
  skeleton: { position: 'absolute', height: '100%', pointerEvents: 'none' },
  frame: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  notice: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 8, padding: 8 },
  bubble: { width: 56, height: 56, borderRadius: 16, alignItems: 'center', justifyContent: 'center' },
});
