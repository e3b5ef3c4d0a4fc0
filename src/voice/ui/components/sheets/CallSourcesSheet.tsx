/*
 * Lists contexts and meetings on two tabs, with a search field, and lets the user toggle which of
 * them are selected. `useChoices` turns both kinds into the same row shape and filters them, so
 * the sheet can draw either tab with one list. The selection belongs to the parent: a press calls
 * a toggle from `sources`, and the marks and counts follow from the new `sources`. Only the open
 * tab and the search text are kept here, and closing with the footer button resets both.
 */
import FolderOpen from 'lucide-react-native/icons/folder-open';
import Globe from 'lucide-react-native/icons/globe';
import Lightbulb from 'lucide-react-native/icons/lightbulb';
import Users from 'lucide-react-native/icons/users';
import Video from 'lucide-react-native/icons/video';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type PickerRowProps, ToolsPickerRow } from '@/chat/composer/tools/components/ToolsRows';
import { ALL_MEETINGS_SENTINEL, type SelectedMeeting } from '@/chat/data/chatScope';
import { useShareLabels } from '@/contexts/components/useShareLabels';
import { getContextSelectorCopy } from '@/contexts/contextSelector.copy';
import { CONTEXT_COLOR } from '@/contexts/data/contextRecord';
import { useSelectableContexts } from '@/contexts/data/selectableContexts';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import { getNewMeetingCopy } from '@/meetings/create/newMeeting.copy';
import { useMeetingChoices } from '@/meetings/data/meetings';
import { normalizeForSearch } from '@/services/normalizeForSearch';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Button, type ButtonProps } from '@/ui/controls/Button';
import { EmptyState } from '@/ui/controls/EmptyState';
import { SearchField } from '@/ui/controls/SearchField';
import { SegmentedControl } from '@/ui/controls/SegmentedControl';
import { Text } from '@/ui/controls/Text';
import { SheetList } from '@/ui/sheet/SheetList';
import { useSheetActions } from '@/ui/sheet/sheetActions';
import { type CallSources, countSources } from '../overlay/overlayProps';
import { CallSheet, type SheetState } from './CallSheet';

/**
 * A starting height, not a fixed one: `CallSheet` uses it as the flex basis, from which the list
 * can grow or shrink.
 */
const LIST_HEIGHT = 280;
const MEETING_COLOR = '#8b5cf6';

/**
 * `search` and `empty` are keys into the translated copy, not texts. `as const` keeps them as
 * literal types, which the lookups `copy[...]` need.
 */
const TABS = {
  contexts: {
    icon: Lightbulb,
    color: CONTEXT_COLOR,
    search: 'searchContexts',
    emptyIcon: FolderOpen,
    empty: 'noContexts',
  },
  meetings: {
    icon: Video,
    color: MEETING_COLOR,
    search: 'searchMeetings',
    emptyIcon: Video,
    empty: 'noIndexedMeetings',
  },
} as const;

type Tab = keyof typeof TABS;
/**
 * The row props have no `id` that the list could count on, so this adds the one that
 * `keyExtractor` reads.
 */
type Choice = PickerRowProps & { id: string };

/** Selects the sources that the conversation may use: contexts, which the service calls projects, and meetings. */
export function CallSourcesSheet({ sources, ...sheet }: SheetState & { sources: CallSources }) {
  const { colors } = useTheme();
  const copy = useCopy(getContextSelectorCopy);
  const { formatNumber } = useCopy(getChatSecondaryCopy);
  const [tab, setTab] = useState<Tab>('contexts');
  const [search, setSearch] = useState('');
  // Both tabs' rows are built on each render and one set is picked. The hooks behind them have to
  // run in the same order every time, so they can't depend on the tab.
  const { source, choices } = useChoices(sources, search)[tab];
  // The counts come from the selection, so a search doesn't change them. With two contexts and
  // three meetings, the tabs show 2 and 3, and the footer shows 5.
  const counts = { contexts: sources.selectedProjects.length, meetings: sources.selectedMeetings.length };
  const total = countSources(sources);

  // Clears the search along with the switch, so that a term typed for one list doesn't filter the
  // other. The list is keyed by tab and therefore mounts anew, without the other tab's scroll
  // position.
  function openTab(next: Tab) {
    setSearch('');
    setTab(next);
  }

  return (
    <CallSheet
      {...sheet}
      listHeight={LIST_HEIGHT}
      title={copy.addContext}
      description={copy.addToChat}
      contentStyle={styles.list}
      header={
        <View style={styles.controls}>
          <SegmentedControl
            slides
            kind="tabs"
            label={copy.addContext}
            value={tab}
            onChange={openTab}
            options={(['contexts', 'meetings'] as const).map((value) => ({
              value,
              icon: TABS[value].icon,
              label: copy[value],
              ...(counts[value] > 0 && {
                accessibilityLabel: `${copy[value]}, ${formatNumber(counts[value])}`,
                trailingIcon: <Count text={formatNumber(counts[value])} color={TABS[value].color} />,
              }),
            }))}
            segmentProps={(isSelected, value) => (isSelected ? { iconColor: TABS[value].color } : {})}
          />
          <SearchField
            autoFocusOnDesktop
            value={search}
            onChangeText={setSearch}
            placeholder={copy[TABS[tab].search]}
          />
        </View>
      }
      action={
        total > 0 && (
          <Button
            pill
            size="small"
            color="destructive"
            fill={withAlpha(colors.destructive, 0.08)}
            label={copy.clearAll}
            haptic="lightImpact"
            onPress={sources.onClearAllContexts}
          />
        )
      }
      footer={
        <CloseSheetButton
          {...(total > 0
            ? { label: copy.selectedCount(formatNumber(total)), fill: TABS[tab].color, color: '#ffffff' }
            : { label: copy.done, variant: 'soft' })}
          onClosed={() => openTab('contexts')}
        />
      }
    >
      <SheetList
        key={tab}
        source={source}
        data={choices}
        keyExtractor={({ id }) => id}
        renderItem={({ item, index }) => (
          <ToolsPickerRow {...item} accent={TABS[tab].color} showDivider={index > 0} />
        )}
        empty={
          <EmptyState
            icon={TABS[tab].emptyIcon}
            title={search ? copy.noResults(copy[tab], search) : copy[TABS[tab].empty]}
          />
        }
      />
    </CallSheet>
  );
}

/**
 * One digit gives a circle, since the width and height are 18 and the radius is 9; more digits
 * widen it to a pill. The text has `scaled={false}` because the height is fixed.
 */
const Count = ({ text, color }: { text: string; color: string }) => (
  <View style={[styles.count, { backgroundColor: color }]}>
    <Text size={11} weight="semiBold" color="#ffffff" align="center" scaled={false}>
      {text}
    </Text>
  </View>
);

/**
 * Has to be rendered inside the sheet for `useSheetActions`. The reset goes through `select`,
 * which closes the sheet before it runs the action, so the sheet isn't switched to the first tab
 * before it is told to close.
 */
function CloseSheetButton({ onClosed, ...button }: ButtonProps & { onClosed: () => void }) {
  const { select } = useSheetActions();
  return <Button {...button} onPress={() => select(onClosed)} />;
}

function useChoices(sources: CallSources, search: string) {
  const copy = useCopy(getContextSelectorCopy);
  const { formatNumber } = useCopy(getChatSecondaryCopy);
  const { recordedMeeting } = useCopy(getNewMeetingCopy).defaults;
  const contexts = useSelectableContexts();
  const shareLabelOf = useShareLabels();
  const meetings = useMeetingChoices();
  // An empty search needs no special case: every string includes '', so all rows match. Labels and
  // query get the same normalization, or they wouldn't compare equal.
  const query = normalizeForSearch(search.trim());
  const matches = ({ label }: Choice) => normalizeForSearch(label).includes(query);

  // `selected` compares ids, not objects, so a selected project is recognised even if it is a
  // different object from the loaded context.
  const contextChoices = contexts.contexts.map(
    (context): Choice => ({
      id: context.id,
      glyph: context.icon,
      label: context.name,
      meta:
        context.documentCount > 0
          ? copy.documentCount(context.documentCount, formatNumber(context.documentCount))
          : '',
      badge: context.isCommunity ? copy.community : shareLabelOf(context.id),
      badgeIcon: context.isCommunity ? Globe : Users,
      selected: sources.selectedProjects.some(({ id }) => id === context.id),
      // Hands over the whole context record, not just the row's fields.
      onPress: () => sources.onToggleProject(context),
    }),
  );
  const toChoice = (meeting: SelectedMeeting): Choice => ({
    id: meeting.id,
    icon: Video,
    label: meeting.title,
    meta: '',
    selected: sources.selectedMeetings.some(({ id }) => id === meeting.id),
    onPress: () => sources.onToggleMeeting(meeting),
  });
  // `||` replaces an empty title as well as a missing one. The fallback name goes into the meeting
  // itself, so it is also the title that `onToggleMeeting` receives.
  const meetingChoices = meetings.meetings.map(({ id, title }) =>
    toChoice({ id, title: title || recordedMeeting }),
  );
  // Treated as a meeting with a special id, so toggling and the selected mark work as for any
  // other row. Only the look is replaced: the press still passes on `ALL_MEETINGS_SENTINEL`, and
  // when selected it adds one to the count.
  const allMeetings = {
    ...toChoice(ALL_MEETINGS_SENTINEL),
    icon: Globe,
    label: copy.allMeetings,
    meta: copy.searchAllMeetings,
  };

  // `source` is the full query result, which `SheetList` gets next to the filtered rows. With no
  // meetings at all, the "All meetings" row is left out too, so the data is empty and the empty
  // state can show.
  return {
    contexts: { source: contexts, choices: contextChoices.filter(matches) },
    meetings: {
      source: meetings,
      choices:
        // "All meetings" is only offered above the complete list.
        search || meetingChoices.length === 0
          ? meetingChoices.filter(matches)
          : [allMeetings, ...meetingChoices],
    },
  };
}

const styles = StyleSheet.create({
  controls: { gap: 10 },
  list: { paddingHorizontal: 0 },
  count: { minWidth: 18, height: 18, justifyContent: 'center', paddingHorizontal: 4, borderRadius: 9 },
});
