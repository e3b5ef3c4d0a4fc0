/*
 * Shows a transcript as a list of speaker turns that can be searched, filtered by speaker and
 * opened at a cited line. The turns are derived at each render from the segments, the search and
 * the chosen speaker, and names are looked up separately, so a rename changes the rows without
 * touching the segments. Changes to the search or the filter go through `applyFilter`, which also
 * resets the portion of results and the scroll position. Tapping a speaker name stores its key,
 * which mounts the edit sheet, and the sheet's result flows back through `applyUpdate`.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import X from 'lucide-react-native/icons/x';
import { type PropsWithChildren, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { getMeetingsCopy } from '@/meetings/meetings.copy';
import { meetingTexts } from '@/meetings/meetingTexts.copy';
import { useLayerFocus } from '@/services/device/input/surfaceFocus';
import { useTheme } from '@/theme/ThemeProvider';
import { EmptyState } from '@/ui/controls/EmptyState';
import { Icon } from '@/ui/controls/Icon';
import { SearchField } from '@/ui/controls/SearchField';
import { Text } from '@/ui/controls/Text';
import { Dot } from '@/ui/Dot';
import { useTemporaryFlag } from '@/ui/hooks/useTemporaryFlag';
import { lazySheet } from '@/ui/lazyPart';
import { type ListHandle, PagedList } from '@/ui/list/PagedList';
import { InlineDropdown } from '@/ui/menu/InlineDropdown';
import { Row } from '@/ui/Row';
import { StickyHead } from '@/ui/ScreenContent';
import type { TranscriptSegment, TranscriptSpeaker } from '../data/transcript';
import {
  buildTurns,
  type CitedLine,
  findCitedSegment,
  getSpeakerColor,
  type TranscriptTurn,
} from '../data/turns';
import { useSpeakers } from '../data/useSpeakers';
import { TurnRow } from './TurnRow';

/**
 * The import sits inside a function, so loading the transcript doesn't itself load the sheet's
 * module. The second argument must match the name of the export.
 */
const SpeakerEditSheet = lazySheet(() => import('./SpeakerEditSheet'), 'SpeakerEditSheet');

/**
 * In milliseconds, so 2.6 seconds. The time counts from the latest `beginHighlight`, which is
 * called before and after the scroll to the cited turn.
 */
const HIGHLIGHT_MS = 2600;
/** During a search, the list gets the results in portions, as it measures all of its rows again at each keystroke. */
const RESULTS_AT_ONCE = 200;

type TranscriptProps = { meetingId: string; segments: TranscriptSegment[]; cited?: CitedLine };

/** The lines of a transcript, with a search and a filter by speaker. */
export function Transcript({ meetingId, segments, cited }: TranscriptProps) {
  const uiText = useIosUiCopy(meetingTexts);
  const { common, meetings: labels } = useCopy(getIosSurfaceLabelsCopy);
  // `speakers` is a map by speaker key. Its order decides the order of the filter's options.
  const { speakers, applyUpdate } = useSpeakers(meetingId, segments);
  const [search, setSearch] = useState('');
  const [resultLimit, setResultLimit] = useState(RESULTS_AT_ONCE);
  // This state and the next hold keys, not speaker objects. After an update the lookup below finds
  // the new object, so the filter and the open sheet show the new name.
  const [chosenKey, setChosenKey] = useState<string | null>(null);
  const [editedKey, setEditedKey] = useState<string | null>(null);
  const [citedTurnId, setCitedTurnId] = useState<string>();
  const [isHighlighting, beginHighlight] = useTemporaryFlag(HIGHLIGHT_MS);
  const list = useRef<ListHandle<TranscriptTurn>>(null);

  // A key that is no longer in the map gives undefined, which turns the filter off, or closes the
  // sheet in the case of `editedKey`.
  const chosenSpeaker = chosenKey === null ? undefined : speakers.get(chosenKey);
  const editedSpeaker = editedKey === null ? undefined : speakers.get(editedKey);
  // Goes into `buildTurns` as well, because `showCitedTurn` looks for a turn that begins with
  // exactly this segment. If the line were in the middle of a turn, it wouldn't be found.
  const citedSegment = cited && findCitedSegment(segments, cited);
  const turns = buildTurns(segments, search, chosenSpeaker?.speaker_key, citedSegment);

  // Applies to a text search only; a filter by speaker alone gets all of its turns at once. With
  // 450 results the list shows 200, then 400, and at a limit of 600 the full 450. Exactly 200
  // results have no further portion.
  const hasMoreResults = search !== '' && turns.length > resultLimit;

  // Takes both filters at every call, so a caller that changes one passes the other's current
  // value. The limit goes back to 200, and the jump to the top isn't animated, since the old
  // offset means nothing in a new set of results.
  function applyFilter(text: string, speakerKey: string | null) {
    setSearch(text);
    setChosenKey(speakerKey);
    setResultLimit(RESULTS_AT_ONCE);
    list.current?.scrollToOffset({ offset: 0, animated: false });
  }

  /** Called once the list has measured its first rows, since it can't scroll to a row before that. */
  function showCitedTurn() {
    // The index is counted in all turns, which equals the position in the list as long as nothing
    // is cut off; that holds at first, when the search is empty. Without a cited line, or if no
    // turn starts with it, the result is -1 and nothing happens.
    const index = turns.findIndex(({ lines }) => lines[0]?.segment_index === citedSegment);
    if (index < 0) return;
    setCitedTurnId(turns[index]?.id);
    beginHighlight();
    // The scrolling takes time, so the highlight begins again at the end of it.
    requestAnimationFrame(() =>
      list.current?.scrollToIndex({ index, viewPosition: 0.2, animated: true }).then(beginHighlight),
    );
  }

  return (
    <StickyHead
      head={
        <Row gap={8} style={styles.toolbar}>
          <View style={styles.fill}>
            <SearchField
              value={search}
              onChangeText={(text) => applyFilter(text, chosenKey)}
              placeholder={labels.searchTranscript}
              clearLabel={common.clearSearch}
            />
          </View>
          <SpeakerFilter
            speakers={[...speakers.values()]}
            chosen={chosenSpeaker}
            onChoose={(key) => applyFilter(search, key)}
          />
        </Row>
      }
    >
      <PagedList
        ref={list}
        data={hasMoreResults ? turns.slice(0, resultLimit) : turns}
        source={{
          isLoading: false,
          isError: false,
          hasNextPage: hasMoreResults,
          // Adds to the limit of the current render, so two calls before the next render raise it
          // by 200 once, not twice.
          fetchNextPage: () => setResultLimit(resultLimit + RESULTS_AT_ONCE),
          // Nothing to fetch, since the segments arrive as a prop.
          refetch() {},
        }}
        keyExtractor={keyOf}
        renderItem={({ item }) => {
          // Before the list has loaded, `citedTurnId` is undefined and no row matches. The id
          // stays set after the highlight ends, so the row keeps its focus wrapper and isn't
          // mounted anew when the color fades.
          const isCited = item.id === citedTurnId;
          const row = (
            <TurnRow
              turn={item}
              displayName={speakers.get(item.speakerKey)?.display_name ?? ''}
              isHighlighted={isHighlighting && isCited}
              onEditSpeaker={setEditedKey}
            />
          );
          return isCited ? <FocusedTurn turn={item}>{row}</FocusedTurn> : row;
        }}
        onLoad={showCitedTurn}
        header={
          turns.length > 0 ? (
            <Text size={12} color="mutedForeground" align="start" style={styles.hint}>
              {uiText('Tap a speaker name to rename or identify them.')}
            </Text>
          ) : null
        }
        empty={
          <EmptyState
            title={uiText('No lines match this search.')}
            actions={[
              {
                variant: 'outline',
                icon: X,
                label: uiText('Clear filters'),
                // Clears the search and the speaker together, because either of them may have left
                // the list empty.
                onPress: () => applyFilter('', null),
              },
            ]}
          />
        }
        inset={10}
        contentContainerStyle={styles.lines}
      />
      {editedSpeaker ? (
        <SpeakerEditSheet
          key={editedSpeaker.speaker_key}
          meetingId={meetingId}
          speaker={editedSpeaker}
          onSpeakerUpdated={applyUpdate}
          onClose={() => setEditedKey(null)}
        />
      ) : null}
    </StickyHead>
  );
}

/** Moves the focus to the cited turn, since the link that led here is no longer on screen. */
const FocusedTurn = ({ turn, children }: PropsWithChildren<{ turn: TranscriptTurn }>) => (
  <View {...useLayerFocus(turn.lines.map(({ content }) => content).join(' '))}>{children}</View>
);

const keyOf = ({ id }: TranscriptTurn) => id;

type SpeakerFilterProps = {
  speakers: TranscriptSpeaker[];
  /**
   * Must be one of the objects in `speakers`, as its position is found with `indexOf`, which
   * compares by identity. Both come from the same map in the same render.
   */
  chosen?: TranscriptSpeaker;
  onChoose: (speakerKey: string | null) => void;
};

/**
 * Translates between list positions and speaker keys. With three speakers and the second one
 * chosen, the selected value is '1'. Selecting '2' passes on the key of the third, and '-1' reads
 * `speakers[-1]`, which is undefined and so becomes null, the value for no filter.
 */
function SpeakerFilter({ speakers, chosen, onChoose }: SpeakerFilterProps) {
  const uiText = useIosUiCopy(meetingTexts);
  const { all } = useCopy(getMeetingsCopy).common;
  const { colors } = useTheme();
  const name = chosen?.display_name || all;
  const color = chosen ? 'primary' : 'mutedForeground';

  return (
    <InlineDropdown
      accessibilityLabel={uiText('Filter by speaker, currently {{p0}}', { p0: name })}
      menuWidth={260}
      // The values are positions, since a speaker's key may be any text. -1 stands for all speakers.
      options={[
        { value: '-1', label: uiText('All speakers'), icon: <Dot size={8} color="transparent" /> },
        ...speakers.map(({ speaker_key, display_name }, position) => ({
          value: String(position),
          label: display_name || uiText('Unknown'),
          icon: <Dot size={8} color={getSpeakerColor(speaker_key)} />,
        })),
      ]}
      selectedValue={String(chosen ? speakers.indexOf(chosen) : -1)}
      onSelect={(position) => onChoose(speakers[Number(position)]?.speaker_key ?? null)}
      containerStyle={styles.filter}
      triggerStyle={[styles.pill, { borderColor: chosen ? colors.primary : colors.border }]}
    >
      <Row gap={4}>
        <Text
          size={13}
          weight="medium"
          color={color}
          numberOfLines={1}
          ellipsizeMode="middle"
          style={styles.shrink}
        >
          {name}
        </Text>
        <Icon source={ChevronDown} size={14} color={color} />
      </Row>
    </InlineDropdown>
  );
}

/**
 * The filter takes at most 40% of the toolbar, and `shrink` lets a long name give way to the arrow
 * and be shortened in the middle. The radius of 22 is half the minimum height of 44, which makes
 * the ends of the pill round.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  toolbar: { paddingHorizontal: 20, paddingVertical: 10 },
  hint: { paddingHorizontal: 10 },
  lines: { paddingBottom: 24 },
  filter: { maxWidth: '40%' },
  pill: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 14, borderRadius: 22, borderWidth: 1 },
  shrink: { flexShrink: 1 },
});
