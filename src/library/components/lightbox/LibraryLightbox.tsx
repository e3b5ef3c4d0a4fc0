import { usePathname } from 'expo-router';
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import X from 'lucide-react-native/icons/x';
import {
  type Dispatch,
  type KeyboardEvent,
  type PropsWithChildren,
  type SetStateAction,
  useEffect,
  useEffectEvent,
  useState,
} from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { addToNewChat, downloadAsset } from '@/library/data/assetActions';
import type { GalleryAsset } from '@/library/data/galleryAsset';
import { useDeleteGalleryAsset } from '@/library/data/galleryQueries';
import { getGalleryCopy } from '@/library/gallery.copy';
import { prefetchImages } from '@/services/device/media/prefetchImages';
import { closeOnBackButton, goBackToClose } from '@/services/device/navigation/historyGuard';
import { letBackButtonCloseLayers } from '@/services/device/screen/backButton';
import { haptics } from '@/services/device/system/haptics';
import { useProtectedMedia } from '@/services/links/useProtectedMedia';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';
import { useKeepFocusInside } from '@/ui/hooks/useKeepFocusInside';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { Row } from '@/ui/Row';
import { KeyboardSheet } from '@/ui/sheet/KeyboardSheet';
import { SheetFade } from '@/ui/sheet/SheetFade';
import { AssetPanel } from './AssetPanel';
import { AssetStage } from './AssetStage';

type Props = {
  assets: GalleryAsset[];
  /** The file on screen, even if it has left `assets`. */
  shown: GalleryAsset;
  total: number;
  /** Null closes the lightbox. */
  onShow: Dispatch<SetStateAction<GalleryAsset | null>>;
  onRequestMore: () => void;
};

/** The next page loads when one of this many last files is shown. */
const NEAR_END = 3;

function stageUris(asset?: GalleryAsset): string[] {
  if (!asset) return [];
  const { thumbnail_url, public_url, preview_url, metadata } = asset;
  const uris = {
    image: [thumbnail_url, public_url],
    video: [metadata.thumbnailUrl],
    audio: [],
    file: [preview_url],
  };
  return uris[asset.asset_type].flatMap((uri) => uri || []);
}

/** Protected pictures are only fetched when they are shown. */
function usePrefetch(neighbours: (GalleryAsset | undefined)[]) {
  const { cachePolicyFor } = useProtectedMedia();
  const isUnprotected = (uri: string) => cachePolicyFor(uri) === 'memory-disk';
  const uris = neighbours.flatMap(stageUris).filter(isUnprotected).join('\n');
  useEffect(() => {
    if (uris) prefetchImages(uris.split('\n'));
  }, [uris]);
}

/** Shows one file on the whole screen, with its actions. */
export function LibraryLightbox({ assets, shown, total, onShow, onRequestMore }: Props) {
  const { formatNumber } = useLocalization();
  const { colors } = useTheme();
  const copy = useCopy(getGalleryCopy);
  const deleting = useDeleteGalleryAsset();
  const [isDownloading, download] = useSingleFlight(downloadAsset);
  const listIndex = assets.findIndex(({ id }) => id === shown.id);
  const [latestVersion, setLatestVersion] = useState(shown);
  const asset = assets[listIndex] ?? (latestVersion.id === shown.id ? latestVersion : shown);
  // A renamed file may no longer match the search, and then leaves the list.
  if (asset !== latestVersion) setLatestVersion(asset);
  // New files may have moved this one to a page that isn't loaded, after `assets`.
  const index = listIndex < 0 ? assets.length : listIndex;
  const count = Math.max(total, 1);
  const previous = assets[index - 1];
  const next = assets[index + 1];
  usePrefetch([next, previous]);

  const requestMore = useEffectEvent(onRequestMore);
  useEffect(() => {
    if (index >= assets.length - NEAR_END) requestMore();
  }, [index, assets.length]);

  // If going back would leave the page, the lightbox has its own entry in the browser's history, which this removes.
  const close = () => goBackToClose() || onShow(null);
  const pathname = usePathname();
  const handleBack = useEffectEvent(() => onShow(null));
  useEffect(() => closeOnBackButton(() => handleBack(), pathname), [pathname]);
  // Lets the back button close the lightbox without a new entry in the history. Chrome ignores one that is added after
  // a back press until the user touches the page, so the next press would leave the app.
  useEffect(() => letBackButtonCloseLayers(), []);

  /** Shows a neighbour of the deleted file, unless the user has moved on. */
  const showNeighbour = () =>
    onShow((current) => (current?.id === asset.id ? (next ?? previous ?? null) : current));

  const remove = () =>
    deleting.mutateAsync(asset.id).then(
      () => {
        showNeighbour();
        haptics.success();
      },
      () => {},
    );

  /** Shows a neighbouring file, unless a player uses the arrow key to seek or a shortcut contains it. */
  function onKeyDown(event: KeyboardEvent) {
    const { key, altKey, ctrlKey, metaKey } = event.nativeEvent;
    const neighbour = { ArrowLeft: previous, ArrowRight: next }[key];
    const isUsedElsewhere = event.isDefaultPrevented() || altKey || ctrlKey || metaKey;
    if (neighbour && !isUsedElsewhere) onShow(neighbour);
  }

  const title = asset.title ?? copy.asset.untitled;
  const arrowProps = { fill: withAlpha(colors.card, 0.8), iconSize: 22 };
  return (
    <KeyboardSheet visible label={title} onRequestClose={close}>
      <SheetFade>
        <Layout shownId={asset.id} onKeyDown={onKeyDown}>
          <Row gap={12} style={styles.bar}>
            <View style={styles.fill}>
              <Text role="heading" aria-level={1} size={16} weight="semiBold" align="start" numberOfLines={1}>
                {title}
              </Text>
              <Text size={12} color="mutedForeground" align="start">
                {`${formatNumber(Math.min(index + 1, count))} / ${formatNumber(count)}`}
              </Text>
            </View>
            <IconButton icon={X} label={copy.lightbox.close} fill="muted" size={40} onPress={close} />
          </Row>

          <View style={styles.stage}>
            {/* A new stage for each file stops the previous file's sound and resets the zoom. */}
            <AssetStage key={asset.id} asset={asset} hasNeighbours={assets.length > 1} />
            <View style={[styles.arrows, asset.asset_type === 'audio' && styles.arrowsBelow]}>
              {previous ? (
                <IconButton
                  {...arrowProps}
                  icon={ChevronLeft}
                  label={copy.lightbox.previous}
                  onPress={() => onShow(previous)}
                />
              ) : (
                <View />
              )}
              {next ? (
                <IconButton
                  {...arrowProps}
                  icon={ChevronRight}
                  label={copy.lightbox.next}
                  onPress={() => onShow(next)}
                />
              ) : null}
            </View>
          </View>

          <AssetPanel
            key={asset.id}
            asset={asset}
            busy={{
              deleting: deleting.isPending && deleting.variables === asset.id,
              downloading: isDownloading,
            }}
            onDelete={remove}
            onDeletedElsewhere={showNeighbour}
            onDownload={() => download(asset)}
            onAddToChat={() => addToNewChat(asset) && onShow(null)}
          />
        </Layout>
      </SheetFade>
    </KeyboardSheet>
  );
}

type LayoutProps = PropsWithChildren<{ shownId: string; onKeyDown: (event: KeyboardEvent) => void }>;

/** A component of its own, because `useKeepFocusInside` has to mount with the sheet's content. */
function Layout({ shownId, children, ...keys }: LayoutProps) {
  const { colors } = useTheme();
  const { top } = useSafeAreaInsets();
  return (
    <View
      {...useKeepFocusInside(shownId)}
      {...keys}
      style={[styles.fill, { paddingTop: top, backgroundColor: withAlpha(colors.background, 0.96) }]}
    >
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  bar: { paddingHorizontal: 16, paddingVertical: 10 },
  stage: { flex: 1, overflow: 'hidden' },
  arrows: {
    ...StyleSheet.absoluteFill,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 12,
    pointerEvents: 'box-none',
  },
  arrowsBelow: { alignItems: 'flex-end', paddingBottom: 8 },
});
