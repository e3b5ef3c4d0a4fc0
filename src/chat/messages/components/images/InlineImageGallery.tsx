/*
 * Removes repeated images, then lays out what is left: a lone image gets up to 520 in height,
 * while several go into rows of cells with up to 260 each. Beyond six images, a tile with the
 * number of hidden ones takes their place until it is pressed.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { normalizeUrl } from '@/chat/messages/data/images';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import { MEDIA_CORNER_RADIUS, MEDIA_GRID_GAP } from '@/media/data/mediaFrame';
import { useTheme } from '@/theme/ThemeProvider';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { ImageRows } from './ImageRows';
import { InlineImage } from './InlineImage';

type InlineImageGalleryProps = { images: { url: string }[]; chatId?: string | null };

/**
 * Counts images after repeats have been removed, so seven links to two different images don't
 * bring up the tile.
 */
const SHOWN_AT_FIRST = 6;

/** Shows the images to which a reply links. */
export function InlineImageGallery({ images, chatId }: InlineImageGalleryProps) {
  const [showsAll, setShowsAll] = useState(false);
  // If several images have the same URL, only the first one is shown.
  const firstByAddress = new Map([...images].reverse().map((image) => [normalizeUrl(image.url), image]));
  // The map is filled from the reversed list, so the earliest image overwrites later ones with the
  // same normalized URL. For A, B, A2, where A2 repeats A, the entry holds A, and the comparison
  // by identity drops A2 but keeps the order.
  const unique = images.filter((image) => firstByAddress.get(normalizeUrl(image.url)) === image);
  const [single] = unique;
  if (!single) return null;

  // With 8 images this is 2, so the slice below ends at 6 and the tile says 2. After the press it
  // is 0, and the slice takes in all 8.
  const hidden = showsAll ? 0 : Math.max(0, unique.length - SHOWN_AT_FIRST);
  return (
    <View style={styles.gallery}>
      {unique.length === 1 ? (
        <InlineImage key={single.url} url={single.url} maxHeight={520} chatId={chatId} />
      ) : (
        <ImageRows
          items={unique.slice(0, unique.length - hidden)}
          renderItem={({ url }) => <InlineImage key={url} url={url} maxHeight={260} chatId={chatId} cell />}
        />
      )}
      {hidden > 0 ? <MoreTile count={hidden} onPress={() => setShowsAll(true)} /> : null}
    </View>
  );
}

function MoreTile({ count, onPress }: { count: number; onPress: () => void }) {
  const { colors } = useTheme();
  const copy = useCopy(getChatSecondaryCopy);
  return (
    <Pressable onPress={onPress} style={[styles.more, { backgroundColor: colors.muted }]}>
      <Text size={17} weight="semiBold">
        {copy.text('media.more', { count: copy.formatNumber(count) })}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  gallery: { gap: MEDIA_GRID_GAP, marginVertical: 12 },
  more: { height: 170, alignItems: 'center', justifyContent: 'center', borderRadius: MEDIA_CORNER_RADIUS },
});
