/*
 * Shows an image from a reply's text, alone or as a cell in a grid, and opens it in a viewer when
 * it is pressed. It tries a smaller preview first, then the original URL, and if that fails too, a
 * row with a link takes the image's place. The frame is square at first and takes the image's
 * shape once its size is known. The spinner and the line that names the source also wait for
 * loading to finish.
 */
import ExternalLink from 'lucide-react-native/icons/external-link';
import Globe from 'lucide-react-native/icons/globe';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { openLinkedImage } from '@/chat/messages/data/imageActions';
import { imageAttributionDomain } from '@/chat/messages/data/imageAttribution';
import { isSvgUrl } from '@/chat/messages/data/imageFiles';
import { getPreviewImageUrl } from '@/chat/messages/data/imageRows';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import { preloadImageViewer } from '@/media/components/ImageViewer';
import { PrivateImage } from '@/media/components/PrivateImage';
import { useMediaFrame } from '@/media/components/useMediaFrame';
import { usePrivateImages } from '@/media/components/usePrivateImages';
import { MEDIA_CORNER_RADIUS } from '@/media/data/mediaFrame';
import { haptics } from '@/services/device/system/haptics';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { InlineImageViewer } from './InlineImageViewer';
import { SiteRow } from './SiteRow';

type InlineImageProps = {
  url: string;
  /**
   * Limits the preview that is requested, not the frame on the screen, whose height follows from
   * its aspect.
   */
  maxHeight?: number;
  chatId?: string | null;
  /** Whether the image is a square in a grid. */
  cell?: boolean;
};

/** The smaller version that the reply shows if the service has one. The viewer loads the original. */
const PREVIEW = { width: 320, maxHeight: 800, quality: 55 };
/**
 * Keeps the frame between 0.65 and 1.8: a panorama of 3 becomes 1.8, a tall image of 0.5 becomes
 * 0.65, and 1.5 stays. The image is then fitted into that frame.
 */
const clampAspect = (aspect: number) => Math.min(1.8, Math.max(0.65, aspect));

export function InlineImage({ url, maxHeight = 460, chatId, cell = false }: InlineImageProps) {
  const isSvg = isSvgUrl(url);
  // Renews expired links, for which the service needs the chat. SVG images are only loaded from their original URL.
  const images = usePrivateImages(isSvg ? null : chatId);
  // Goes from true to false once, when the preview fails, and never back, so a broken preview
  // isn't tried again while this is mounted.
  const [usesPreview, setUsesPreview] = useState(true);
  const [isLoaded, setLoaded] = useState(false);
  const [aspect, setAspect] = useState(1);
  const [isViewed, setViewed] = useState(false);
  // In a grid the measured aspect is ignored, so loading never changes the size of a cell.
  const frame = useMediaFrame(cell ? 1 : clampAspect(aspect));
  const { colors } = useTheme();
  const copy = useCopy(getChatSecondaryCopy);
  const { text } = copy;

  // The default of 460 passes unchanged, and 1200 would be cut to 800.
  const height = Math.min(maxHeight, PREVIEW.maxHeight);
  // Null means that the original is loaded straight away. `onError` relies on this to tell which
  // of the two has failed.
  const preview =
    isSvg || !usesPreview ? null : getPreviewImageUrl(url, PREVIEW.width, height, PREVIEW.quality);
  // If the URL yields no domain, the image is described as a generated one, and the line that
  // names the source is left out.
  const domain = imageAttributionDomain(url);
  const alt = domain ? text('media.imageFrom', { domain }) : text('media.generatedImage');
  const image = { url, source: images.sourceOf(url), chatId: images.chatId };

  // Reached once the original has failed as well. The link leads to the image outside the reply,
  // and the hooks above have already run, so switching to this row is possible at any time.
  if (images.hasFailed(url)) {
    const name = domain ?? text('media.generatedImage');
    return (
      <SiteRow name={name} endIcon={ExternalLink} role="link" onPress={() => openLinkedImage(image, copy)} />
    );
  }
  return (
    <View style={cell ? null : styles.single}>
      <Pressable
        role="imagebutton"
        accessibilityLabel={alt}
        onPressIn={preloadImageViewer}
        onPress={() => {
          haptics.lightImpact();
          setViewed(true);
        }}
        feedback={styles.pressed}
        style={[styles.frame, frame, (cell || !isLoaded) && { backgroundColor: colors.muted }]}
      >
        {isLoaded ? null : (
          <View style={[StyleSheet.absoluteFill, styles.centred]}>
            <ActivityIndicator color={colors.primary} />
          </View>
        )}
        <PrivateImage
          images={images}
          url={url}
          preview={preview ?? url}
          fadeMs={200}
          onLoad={({ width, height }) => {
            setLoaded(true);
            // A side of 0 would give a ratio of 0, Infinity or NaN, so the frame then stays
            // square. An image of 1200 × 800 gives 1.5.
            if (width > 0 && height > 0) setAspect(width / height);
          }}
          onError={() => {
            // The first failure of a preview only switches to the original, which renders again
            // with `preview` null. A failure after that is reported to `images`, the object that
            // `hasFailed` is asked on.
            if (preview) setUsesPreview(false);
            else images.reportFailure(url);
          }}
          style={StyleSheet.absoluteFill}
        />
      </Pressable>
      {isLoaded && domain ? <Attribution text={text('media.via', { domain })} /> : null}
      {isViewed ? (
        <InlineImageViewer
          image={image}
          images={images}
          alt={alt}
          domain={domain}
          onClose={() => setViewed(false)}
        />
      ) : null}
    </View>
  );
}

/**
 * Stays at one line and keeps its font size whatever the system's text size is, so it remains a
 * small caption under the image.
 */
function Attribution({ text }: { text: string }) {
  const { colors } = useTheme();
  return (
    <View style={styles.attribution}>
      <Globe size={11} color={colors.mutedForeground} />
      <Text numberOfLines={1} color="mutedForeground" scaled={false} style={styles.attributionText}>
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  single: { marginVertical: 8 },
  frame: { borderRadius: MEDIA_CORNER_RADIUS, overflow: 'hidden' },
  centred: { alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.9 },
  attribution: { flexDirection: 'row', alignItems: 'center', gap: 4, marginTop: 4, opacity: 0.7 },
  attributionText: { flexShrink: 1, fontSize: 12 },
});
