/*
 * Shows one attached image at full size, zoomable and with a button to share it. It keeps no
 * state: the parent opens it by rendering it, closes it by no longer doing so, and runs the
 * sharing.
 */
import Share from 'lucide-react-native/icons/share-2';
import { StyleSheet } from 'react-native';
import type { MessageAttachment } from '@/attachments/data/messageAttachment';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import { ImageViewer } from '@/media/components/ImageViewer';
import { PrivateImage } from '@/media/components/PrivateImage';
import type { PrivateImages } from '@/media/components/usePrivateImages';

type AttachmentViewerProps = {
  image: MessageAttachment;
  sources: PrivateImages;
  /**
   * `MessageAttachments` sets this while any attachment of the message is being shared, so the
   * button can be busy because of another file.
   */
  isSharing: boolean;
  onShare: () => void;
  onClose: () => void;
};

export function AttachmentViewer({ image, sources, isSharing, onShare, onClose }: AttachmentViewerProps) {
  const { text } = useCopy(getChatSecondaryCopy);
  return (
    <ImageViewer
      label={image.name || text('attachment.file')}
      onClose={onClose}
      actions={[{ label: text('media.shareImage'), icon: Share, isBusy: isSharing, onPress: onShare }]}
    >
      <PrivateImage
        images={sources}
        url={image.url}
        alt={image.name}
        fadeMs={200}
        isZoomable
        style={styles.image}
      />
    </ImageViewer>
  );
}

const styles = StyleSheet.create({ image: { width: '100%', height: '100%' } });
