/*
 * Lays out a message's images as tiles that wrap into rows and stand at the end for the user's own
 * messages. A press only reports the image to the parent, which keeps track of the one being
 * viewed. The viewer's preload starts when the finger goes down, so it gets a head start on the
 * press that opens it.
 */
import { StyleSheet, View } from 'react-native';
import type { MessageAttachment } from '@/attachments/data/messageAttachment';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import { preloadImageViewer } from '@/media/components/ImageViewer';
import { PrivateImage } from '@/media/components/PrivateImage';
import type { PrivateImages } from '@/media/components/usePrivateImages';
import { useTheme } from '@/theme/ThemeProvider';
import { Pressable } from '@/ui/controls/Pressable';

type AttachedImagesProps = {
  isUser: boolean;
  images: MessageAttachment[];
  /**
   * Belongs to the parent, which gives the same object to the viewer, so tiles and viewer draw on
   * the same image sources.
   */
  sources: PrivateImages;
  onOpen: (image: MessageAttachment) => void;
};

export function AttachedImages({ isUser, images, sources, onOpen }: AttachedImagesProps) {
  const { colors } = useTheme();
  const { text } = useCopy(getChatSecondaryCopy);
  return (
    <View style={[styles.images, isUser && styles.atEnd]}>
      {images.map((image, index) => (
        <Pressable
          // biome-ignore lint/suspicious/noArrayIndexKey: the same image may be attached twice
          key={`${image.url}:${index}`}
          role="imagebutton"
          accessibilityLabel={image.name || text('attachment.file')}
          onPressIn={preloadImageViewer}
          onPress={() => onOpen(image)}
          feedback={styles.pressed}
          style={[
            styles.image,
            images.length === 1 ? styles.single : styles.square,
            { backgroundColor: colors.muted },
          ]}
        >
          <PrivateImage images={sources} url={image.url} style={StyleSheet.absoluteFill} />
        </Pressable>
      ))}
    </View>
  );
}

/**
 * A lone image gets the large `single` tile: its width of 280 and ratio of 1 would make it 280
 * high, so the limit of 250 applies. Several images are squares of 120, and two of them need 120 +
 * 6 + 120 = 246 points in a row.
 */
const styles = StyleSheet.create({
  images: { flexDirection: 'row', flexWrap: 'wrap', gap: 6, maxWidth: '100%' },
  atEnd: { justifyContent: 'flex-end' },
  image: { borderRadius: 14, overflow: 'hidden' },
  single: { width: 280, maxWidth: '100%', aspectRatio: 1, minHeight: 150, maxHeight: 250 },
  square: { width: 120, height: 120 },
  pressed: { opacity: 0.85 },
});
