/*
 * Fills the place of the library's cards when there are none to show. `LibraryEmptyState` checks
 * its cases in a fixed order: a search without matches, then published artifacts, then the text
 * for the selected type, which may come with an upload button. `PlaceholderCards` works separately
 * and imitates the grid during loading.
 */
import Plus from 'lucide-react-native/icons/plus';
import { StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import type { LibraryTypeTab } from '@/library/data/libraryFilters';
import { getGalleryCopy } from '@/library/gallery.copy';
import { getLibraryCopy } from '@/library/library.copy';
import { useTheme } from '@/theme/ThemeProvider';
import { EmptyState } from '@/ui/controls/EmptyState';
import { Row } from '@/ui/Row';
import { TYPE_ICONS } from './LibraryFilterBars';

/**
 * Title and description of each tab, as keys of the library's copy. `as const` keeps them literal,
 * so that `copy[title]` is type-checked. `artifact` has no entry, so it must be handled before the
 * lookup.
 */
const TEXTS = {
  all: ['emptyTitle', 'emptyDescription'],
  image: ['noImagesYet', 'emptyDescription'],
  video: ['noVideosYet', 'videosAppearHere'],
  audio: ['noAudioYet', 'audioAppearsHere'],
  file: ['noFilesYet', 'emptyDescription'],
} as const;

/**
 * Without `onUpload` there is no button. With `isFull` the button stays, but it is disabled and
 * its label gives the reason.
 */
type Props = { type: LibraryTypeTab; isSearch: boolean; isFull: boolean; onUpload?: () => void };

export function LibraryEmptyState({ type, isSearch, isFull, onUpload }: Props) {
  const copy = useCopy(getLibraryCopy);
  const { empty, storage } = useCopy(getGalleryCopy);
  const icon = TYPE_ICONS[type];
  if (isSearch) return <EmptyState icon={icon} title={copy.noMatches} description={copy.differentSearch} />;
  // The projects above the published artifacts have a text of their own.
  if (type === 'artifact') return <EmptyState icon={icon} title={empty.title} />;

  const [title, description] = TEXTS[type];
  return (
    <EmptyState
      icon={icon}
      title={copy[title]}
      description={copy[description]}
      actions={
        // Video and audio files can't be uploaded.
        onUpload && type !== 'video' && type !== 'audio'
          ? [
              {
                icon: Plus,
                label: isFull ? storage.full : copy.uploadFiles,
                disabled: isFull,
                onPress: onUpload,
              },
            ]
          : []
      }
    />
  );
}

/**
 * Eight cards make four full rows in two columns, or rows of 3, 3 and 2 in three columns.
 */
const CARD_INDEXES = [0, 1, 2, 3, 4, 5, 6, 7];

/** Shown while the library is loading. */
export function PlaceholderCards({ columns, gap }: { columns: number; gap: number }) {
  const { colors } = useTheme();
  // Each cell has half the gap on either side, and the row's negative margin cancels the outer
  // halves. With two columns and a gap of 12, the cards are 12 apart and their outer edges line up
  // with the container.
  return (
    <Row aria-hidden style={{ flexWrap: 'wrap', marginHorizontal: -gap / 2 }}>
      {CARD_INDEXES.map((index) => (
        <View
          key={index}
          style={{ width: `${100 / columns}%`, paddingHorizontal: gap / 2, paddingBottom: gap }}
        >
          <View style={[styles.card, { backgroundColor: colors.muted, borderColor: colors.border }]} />
        </View>
      ))}
    </Row>
  );
}

const styles = StyleSheet.create({
  card: { aspectRatio: 0.75, borderRadius: 16, borderWidth: StyleSheet.hairlineWidth },
});
