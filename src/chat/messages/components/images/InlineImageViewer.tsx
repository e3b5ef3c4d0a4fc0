/*
 * Shows one image of a reply enlarged, with actions to save it, share it or open it in the
 * browser. The actions work on `image`, while the picture itself is drawn from its URL through
 * `images`, which the caller hands in. The same `copy` goes to the labels and to the actions.
 */
import Download from 'lucide-react-native/icons/download';
import ExternalLink from 'lucide-react-native/icons/external-link';
import Share from 'lucide-react-native/icons/share-2';
import { StyleSheet } from 'react-native';
import { openLinkedImage, saveShownImage, shareLinkedImage } from '@/chat/messages/data/imageActions';
import type { ShownImage } from '@/chat/messages/data/imageFiles';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import { ImageViewer } from '@/media/components/ImageViewer';
import { PrivateImage } from '@/media/components/PrivateImage';
import type { PrivateImages } from '@/media/components/usePrivateImages';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';

type InlineImageViewerProps = {
  image: ShownImage;
  /**
   * Comes from the caller because it is shared with the reply, so what is reported to it here also
   * affects the image there.
   */
  images: PrivateImages;
  alt: string;
  domain: string | null;
  onClose: () => void;
};

export function InlineImageViewer({ image, images, alt, domain, onClose }: InlineImageViewerProps) {
  const copy = useCopy(getChatSecondaryCopy);
  // `isSaving` marks only this button as busy. Sharing has its own flag, so one action doesn't
  // make the other look busy.
  const [isSaving, save] = useSingleFlight(() => saveShownImage(image, copy));
  const [isSharing, share] = useSingleFlight(() => shareLinkedImage(image, alt, copy));
  // Has no busy flag, unlike the two actions above, so its entry in `actions` has no `isBusy`.
  const open = () => openLinkedImage(image, copy);

  return (
    <ImageViewer
      label={alt}
      domain={domain}
      onClose={onClose}
      actions={[
        { label: copy.text('media.saveImage'), icon: Download, isBusy: isSaving, onPress: save },
        { label: copy.text('media.shareImage'), icon: Share, isBusy: isSharing, onPress: share },
        { label: copy.text('media.openBrowser'), icon: ExternalLink, onPress: open },
      ]}
    >
      <PrivateImage
        images={images}
        url={image.url}
        alt={alt}
        fadeMs={200}
        isZoomable
        // By default, a failure is reported to `images`, which would also remove the image from the reply.
        onError={() => {}}
        style={styles.image}
      />
    </ImageViewer>
  );
}

const styles = StyleSheet.create({ image: { width: '100%', height: '100%' } });
