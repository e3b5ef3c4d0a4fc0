/*
 * Shows the library as one paged grid with search, filters and uploads. The filters and the
 * delayed search text go into `useLibraryFeeds`, whose result feeds the grid, the count and the
 * lightbox alike. The type filter decides whether the grid holds assets or published artifacts. An
 * upload goes through two steps, first the sheet that asks for a source and then the picker, and
 * the room in the storage is checked before each of them ends in something new.
 */
import { router } from 'expo-router';
import FolderOpen from 'lucide-react-native/icons/folder-open';
import Plus from 'lucide-react-native/icons/plus';
import { useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { formatLocaleNumber } from '@/i18n/format';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { AddToLibrarySheet } from '@/library/components/AddToLibrarySheet';
import { ArtifactCard } from '@/library/components/cards/ArtifactCard';
import { GalleryCard } from '@/library/components/cards/GalleryCard';
import { LibraryEmptyState, PlaceholderCards } from '@/library/components/LibraryEmptyState';
import { LibraryFilterBars } from '@/library/components/LibraryFilterBars';
import { LibraryMetaRow } from '@/library/components/LibraryMetaRow';
import { LibraryLightbox } from '@/library/components/lightbox/LibraryLightbox';
import type { GalleryAsset } from '@/library/data/galleryAsset';
import {
  changeChoices,
  DEFAULT_CHOICES,
  type LibraryChoices,
  libraryCanUpload,
  normalizeSearch,
} from '@/library/data/libraryFilters';
import type { PublishedArtifact } from '@/library/data/publishedArtifacts';
import {
  checkForRoom,
  libraryUploading,
  pickLibraryFiles,
  type UploadSource,
  uploadLibraryFiles,
} from '@/library/data/uploads';
import { useLibraryFeeds } from '@/library/data/useLibraryFeeds';
import { getLibraryCopy } from '@/library/library.copy';
import { libraryProjectTexts } from '@/library/libraryProjectTexts.copy';
import { LibraryProjectsSection } from '@/library/projects/components/LibraryProjectsSection';
import { reloadProjects } from '@/library/projects/data/projectQueries';
import { useStore } from '@/services/createStore';
import { haptics } from '@/services/device/system/haptics';
import { reloadQueries } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { IconButton } from '@/ui/controls/IconButton';
import { SearchField } from '@/ui/controls/SearchField';
import { Text } from '@/ui/controls/Text';
import { useDebounced } from '@/ui/hooks/useDebounced';
import { useStateResetOnLeave } from '@/ui/hooks/useStateResetOnLeave';
import { ListSpinner } from '@/ui/list/ListStates';
import { PagedList } from '@/ui/list/PagedList';
import { useGridColumns } from '@/ui/list/useGridColumns';
import { useNextPage } from '@/ui/list/useNextPage';
import { ScreenFrame } from '@/ui/ScreenFrame';

/**
 * In milliseconds. The search follows the text field only after this pause in typing.
 */
const SEARCH_PAUSE_MS = 300;
const GAP = 12;

const openArtifact = (token: string) => router.push({ pathname: '/artifact/[token]', params: { token } });

/** The user's files, projects and published artifacts. */
export function LibraryScreen() {
  const copy = useCopy(getLibraryCopy);
  const ui = useIosUiCopy(libraryProjectTexts);
  const { intlLocale } = useLocalization();
  const columns = useGridColumns();
  const [choices, setChoices] = useState(DEFAULT_CHOICES);
  const [searchText, setSearchText] = useState('');
  const [openAsset, setOpenAsset] = useStateResetOnLeave<GalleryAsset | null>(null);
  const [isChoosingSource, setChoosingSource] = useStateResetOnLeave(false);
  // Trimmed before the delay, so a space typed at the end leaves the search as it was. The field
  // itself keeps the untrimmed text.
  const search = useDebounced(searchText.trim(), SEARCH_PAUSE_MS);
  const { feed, assets, artifacts, storage, total } = useLibraryFeeds(choices, search);
  // For the lightbox, which goes through the same assets as the grid. The grid gets `feed` itself
  // as its source.
  const requestMore = useNextPage(feed, false);
  // Read from a store outside this component, so the value outlasts the screen and is there again
  // when it is mounted anew.
  const isUploading = useStore(libraryUploading);
  // This filter lists published artifacts, and above them the user's projects.
  const showsProjects = choices.type === 'artifact';
  // Decides about both ways to upload, the button at the top and the one offered when the list is
  // empty.
  const canUpload = libraryCanUpload(choices.scope, choices.type);
  // A total of 0 counts only if it comes from a finished load for the current choices. After an
  // error, or while placeholder data stands in, 0 may just mean that nothing is known yet. A total
  // of 12 stays visible in both cases, and only `isLoading` hides it.
  const isCountUnknown = feed.isLoading || (total === 0 && (feed.isError || feed.isPlaceholderData));

  // The controls pass only what changes, and `changeChoices` works out the complete new choices
  // from that and the current ones.
  function changeFilters(change: Partial<LibraryChoices>) {
    setChoices(changeChoices(choices, change));
    // The open asset may not be part of the list that the new filters bring, so the lightbox
    // closes.
    setOpenAsset(null);
  }

  // The button at the top is disabled during an upload, but the empty state calls this too, so the
  // check is needed here as well. Room is checked before the sheet opens, so that nobody picks
  // files in vain.
  function askForSource() {
    if (isUploading || !checkForRoom(storage)) return;
    // The keyboard may still be open from the search field.
    Keyboard.dismiss();
    haptics.lightImpact();
    setChoosingSource(true);
  }

  // An empty list of files ends this without an upload. Room is checked a second time because
  // `storage` may have been updated since the sheet was opened. The upload isn't awaited, so this
  // function is done as soon as the upload has started.
  async function uploadFrom(source: UploadSource) {
    const files = await pickLibraryFiles(source);
    if (files.length > 0 && checkForRoom(storage)) void uploadLibraryFiles(files);
  }

  // The grid holds two kinds of items and tells them apart by `token`: artifacts have one and use
  // it as their key, assets use their `id`. The projects stand in the header, so they scroll with
  // the grid, and they get the same delayed search. The lightbox and the sheet stand beside the
  // list, not in it, so they don't depend on which rows are drawn. `onRefresh` returns one promise
  // for the gallery, the artifacts and the projects together.
  return (
    <ScreenFrame
      title={copy.title}
      onRefresh={() =>
        Promise.all([reloadQueries(queryKeys.gallery.all, queryKeys.artifacts.all), reloadProjects()])
      }
      actions={
        <>
          <IconButton
            icon={FolderOpen}
            label={ui('Projects')}
            onPress={() => router.push('/library-projects')}
          />
          {canUpload ? (
            <IconButton
              icon={Plus}
              label={copy.uploadToLibrary}
              busy={isUploading}
              disabled={isUploading}
              disabledOpacity={0.6}
              onPress={askForSource}
            />
          ) : null}
        </>
      }
    >
      <PagedList<GalleryAsset | PublishedArtifact>
        testID="library-grid"
        data={showsProjects ? artifacts : assets}
        source={feed}
        numColumns={columns}
        gap={GAP}
        inset={16}
        // Audio cards are drawn further ahead, so that they are ready before they scroll in.
        drawDistance={choices.type === 'audio' ? 900 : undefined}
        onEndReachedThreshold={0.4}
        keyExtractor={(item) => ('token' in item ? item.token : item.id)}
        renderItem={({ item }) =>
          'token' in item ? (
            <ArtifactCard artifact={item} onPress={openArtifact} />
          ) : (
            <GalleryCard asset={item} wide={columns === 1} onPress={() => setOpenAsset(item)} />
          )
        }
        header={
          <>
            <View style={styles.controls}>
              <SearchField
                value={searchText}
                onChangeText={setSearchText}
                placeholder={copy.searchPlaceholder}
                accessibilityLabel={copy.searchPlaceholder}
                isSearching={feed.isPlaceholderData}
              />
              <LibraryFilterBars choices={choices} onChange={changeFilters} />
              <LibraryMetaRow storage={storage} choices={choices} onChange={changeFilters} />
              <Text size={12} color="mutedForeground" align="start">
                {
                  // Until the count is known, a space keeps the height of the line.
                  isCountUnknown ? '\u00a0' : copy.itemCount(total, formatLocaleNumber(intlLocale, total))
                }
              </Text>
            </View>
            {showsProjects ? <LibraryProjectsSection search={search} /> : null}
          </>
        }
        loading={showsProjects ? null : <PlaceholderCards columns={columns} gap={GAP} />}
        failureTexts={{ title: copy.errorLoading, retryLabel: copy.retry }}
        empty={
          <LibraryEmptyState
            type={choices.type}
            isSearch={normalizeSearch(search) !== ''}
            isFull={storage?.isOverLimit ?? false}
            onUpload={canUpload ? askForSource : undefined}
          />
        }
        loadingMore={
          <View>
            <ListSpinner />
            <Text size={12} color="mutedForeground" align="center" style={styles.more}>
              {copy.loadingMore}
            </Text>
          </View>
        }
      />

      {openAsset ? (
        <LibraryLightbox
          assets={assets}
          shown={openAsset}
          total={total}
          onShow={setOpenAsset}
          onRequestMore={requestMore}
        />
      ) : null}
      <AddToLibrarySheet
        visible={isChoosingSource}
        onClose={() => setChoosingSource(false)}
        onSelect={uploadFrom}
      />
    </ScreenFrame>
  );
}

/**
 * The negative margin moves the text below the spinner up by 12, closer to it.
 */
const styles = StyleSheet.create({
  controls: { gap: 6, paddingTop: 12, paddingBottom: 8 },
  more: { marginTop: -12, marginBottom: 16 },
});
