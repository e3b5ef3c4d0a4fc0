/*
 * Turns contexts, meetings and people into rows to tick, which one shared list draws for all three
 * tabs. Whether a row is ticked is read from `scope`, and a press only calls the toggle callback,
 * so the tick changes when the parent passes a new `scope`. Contexts and meetings are filtered
 * here by the search text. People come from a pager with its own search and are shown as they
 * arrive.
 */
import { router } from 'expo-router';
import FolderOpen from 'lucide-react-native/icons/folder-open';
import Globe from 'lucide-react-native/icons/globe';
import Plus from 'lucide-react-native/icons/plus';
import User from 'lucide-react-native/icons/user';
import Users from 'lucide-react-native/icons/users';
import Video from 'lucide-react-native/icons/video';
import { ALL_MEETINGS_ID, ALL_MEETINGS_SENTINEL } from '@/chat/data/chatScope';
import { useShareLabels } from '@/contexts/components/useShareLabels';
import type { useSelectableContexts } from '@/contexts/data/selectableContexts';
import { getIosChatChromeCopy } from '@/i18n/chatChrome.copy';
import { composerTexts } from '@/i18n/composerTexts.copy';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import type { useMeetingChoices } from '@/meetings/data/meetings';
import type { MeetingPerson, useMeetingPeople } from '@/meetings/data/people';
import { normalizeForSearch } from '@/services/normalizeForSearch';
import { Button } from '@/ui/controls/Button';
import { Text } from '@/ui/controls/Text';
import { ErrorState } from '@/ui/ErrorState';
import type { PagedListProps } from '@/ui/list/PagedList';
import { SheetList } from '@/ui/sheet/SheetList';
import { useSheetActions } from '@/ui/sheet/sheetActions';
import { getComposerToolsSheetCopy } from '../composerToolsSheet.copy';
import { formatRelativeDate } from '../data/formatRelativeDate';
import type { ScopeChoice } from '../data/toolsSheet.types';
import { ToolsEmptyState, ToolsSectionLabel } from './ToolsBlocks';
import { type PickerRowProps, ToolsNavRow, ToolsPickerRow } from './ToolsRows';

// Three tabs in which the user selects contexts, meetings and people for the chat.

export type Contexts = ReturnType<typeof useSelectableContexts>;
export type Meetings = ReturnType<typeof useMeetingChoices>;

/**
 * What a tab supplies for one row. `id` is the list's key, so it must be unique within the tab.
 */
type Choice = PickerRowProps & { id: string };

type ChoicesProps = Omit<PagedListProps<Choice>, 'data' | 'renderItem' | 'keyExtractor'> & {
  title: string;
  choices: Choice[];
};

/**
 * The title is left out when there is nothing under it, but the tab's own header stays.
 * `showDivider` comes after the spread, so the position decides it: the first row has no line
 * above it.
 */
function Choices({ title, choices, header, ...list }: ChoicesProps) {
  return (
    <SheetList
      {...list}
      data={choices}
      keyExtractor={({ id }) => id}
      renderItem={({ item, index }) => <ToolsPickerRow {...item} showDivider={index > 0} />}
      header={
        <>
          {header}
          {choices.length > 0 && <ToolsSectionLabel>{title}</ToolsSectionLabel>}
        </>
      }
    />
  );
}

/**
 * Compares ids and not objects, as the two sides needn't be the same object: a meeting, for
 * example, is passed on as a new `{ id, title }`.
 */
const includesId = (chosen: { id: string }[], id: string) => chosen.some((entry) => entry.id === id);

/** The service calls contexts "projects", and so does `onToggleProject`. */
export function ContextsTab({
  source,
  search,
  scope,
  onToggleProject,
}: ScopeChoice & { source: Contexts; search: string }) {
  const { t } = useLocalization();
  const copy = useCopy(getComposerToolsSheetCopy);
  const { documents } = useCopy(getIosChatChromeCopy);
  const { select } = useSheetActions();
  const shareLabelOf = useShareLabels();
  // A blank search gives '', which every name includes, so the whole list stays. Names are
  // normalised like the search text, as the two could otherwise differ in form and not match.
  const wanted = search.trim() && normalizeForSearch(search);

  // The community badge takes precedence, and a share label is looked up only for the other
  // contexts. `badgeIcon` is set in either case, but the row draws it only inside a badge.
  return (
    <Choices
      title={copy.yourContexts}
      source={source}
      choices={source.contexts
        .filter(({ name }) => normalizeForSearch(name).includes(wanted))
        .map((context) => ({
          id: context.id,
          glyph: context.icon,
          label: context.name,
          meta: documents(context.documentCount),
          badge: context.isCommunity ? t('composerTools.community') : shareLabelOf(context.id),
          badgeIcon: context.isCommunity ? Globe : Users,
          selected: includesId(scope.contexts, context.id),
          onPress: () => onToggleProject(context),
        }))}
      header={
        <ToolsNavRow
          icon={Plus}
          label={t('composerTools.contextSummary')}
          affordance="external"
          haptic="lightImpact"
          onPress={() => select(() => router.push('/(tabs)/projects'))}
        />
      }
      empty={
        <ToolsEmptyState
          icon={FolderOpen}
          title={t(search ? 'composerTools.noMatchingContexts' : 'composerTools.noContexts')}
          hint={search ? null : t('composerTools.noContextsHint')}
        />
      }
    />
  );
}

export function MeetingsTab({
  source,
  search,
  scope,
  onToggleMeeting,
}: ScopeChoice & { source: Meetings; search: string }) {
  const { t } = useLocalization();
  const { untitledMeeting } = useCopy(getIosSurfaceLabelsCopy).meetings;
  const copy = useCopy(getComposerToolsSheetCopy);
  const wanted = normalizeForSearch(search.trim());
  // The fallback title is filled in before the filter, so an untitled meeting is found by the name
  // it is shown with, and `onToggleMeeting` gets that same name.
  const meetings = source.meetings
    // A chat can't store a meeting without a title.
    .map((meeting) => ({ ...meeting, title: meeting.title || untitledMeeting }))
    .filter(({ title }) => normalizeForSearch(title).includes(wanted));

  // The row for all meetings is part of the header, so the filter doesn't touch it; it is hidden
  // during a search and when there are no meetings. It uses the same callback as a single meeting,
  // with a special entry, and is ticked when `scope.meetings` contains `ALL_MEETINGS_ID`.
  return (
    <Choices
      title={copy.yourMeetings}
      source={source}
      choices={meetings.map(({ id, title, created_at }) => ({
        id,
        icon: Video,
        label: title,
        meta: formatRelativeDate(created_at, t),
        selected: includesId(scope.meetings, id),
        onPress: () => onToggleMeeting({ id, title }),
      }))}
      header={
        !search && meetings.length > 0 ? (
          <ToolsPickerRow
            icon={Globe}
            label={t('composerTools.allMeetings')}
            meta={t('composerTools.allMeetingsSummary')}
            selected={includesId(scope.meetings, ALL_MEETINGS_ID)}
            onPress={() => onToggleMeeting(ALL_MEETINGS_SENTINEL)}
          />
        ) : null
      }
      empty={
        <ToolsEmptyState
          icon={Video}
          title={t(search ? 'composerTools.noMatchingMeetings' : 'composerTools.noIndexedMeetings')}
          hint={search ? null : t('composerTools.noIndexedMeetingsHint')}
        />
      }
    />
  );
}

export function PeopleTab({
  pager,
  scope,
  onTogglePerson,
}: ScopeChoice & { pager: ReturnType<typeof useMeetingPeople> }) {
  const { t } = useLocalization();
  const ui = useIosUiCopy(composerTexts);
  const { people, error, isLoading, isLoadingMore, hasNextPage, fetchNextPage, refresh } = pager;
  const isSearching = pager.search.trim() !== '';

  // `appearsInCurrentMeeting` is taken off, so it doesn't reach `onTogglePerson` with the other
  // fields. The person is passed on with the name shown, including the fallback for a missing one.
  function toChoice({ appearsInCurrentMeeting: _, ...person }: MeetingPerson): Choice {
    const { id, primaryEmail, meetingCount: count } = person;
    const displayName = person.displayName || t('composerTools.unknown');
    // Joins only the facts that exist. With an email and 3 meetings the line has both, with " · "
    // between them; with 0 meetings it is the email alone. With neither, the join gives '' and the
    // text for a missing email is used.
    const facts = [primaryEmail, count > 0 && t('composerTools.meetingCount', { count })].filter(Boolean);
    // Brings its own comma, as it is added after the other parts are joined: a count of 3 gives ",
    // 3 meetings". At 0 nothing is added.
    const spokenCount = count > 0 ? ui(', {{p0}} meetings', { p0: count }) : '';
    return {
      id,
      icon: User,
      label: displayName,
      meta: facts.join(' · ') || t('composerTools.noEmail'),
      badge: person.evidenceLevel === 'weak' && t('composerTools.weak'),
      accessibilityLabel: [displayName, primaryEmail].filter(Boolean).join(', ') + spokenCount,
      selected: includesId(scope.people, id),
      onPress: () => onTogglePerson({ ...person, displayName }),
    };
  }

  // Loading is checked before the error, so the button gives way to the loading text during
  // another attempt. The footer is used only below a list that has people in it; for an empty one
  // there is `failed`.
  const footer = isLoadingMore ? (
    <Text size={13} color="mutedForeground" align="center" style={{ padding: 14 }}>
      {t('composerTools.loadingMore')}
    </Text>
  ) : (
    error && (
      // Loads more, or repeats a failed search.
      <Button
        variant="plain"
        textSize={13}
        label={t('composerTools.loadMoreError')}
        onPress={hasNextPage ? fetchNextPage : refresh}
      />
    )
  );

  // Puts the pager into the shape the list expects of a source. After an error `hasNextPage` is
  // reported as false, so the list sees no next page to ask for, and the footer's button is the
  // way to go on. `isFetching` stands for loading more, not for the first load.
  return (
    <Choices
      title={t('composerTools.people')}
      source={{
        isLoading,
        isError: error !== null,
        isFetching: isLoadingMore,
        hasNextPage: hasNextPage && !error,
        fetchNextPage,
        refetch: refresh,
      }}
      choices={people.map(toChoice)}
      footer={people.length > 0 && footer}
      // The footer reports a failed refresh.
      refreshFailed={null}
      loading={<ToolsEmptyState icon={Users} title={t('composerTools.loadingPeople')} />}
      failed={
        <ErrorState
          variant="screen"
          title={t('composerTools.peopleLoadError')}
          retryLabel={t('composerTools.tapToRetry')}
          onRetry={refresh}
        />
      }
      empty={
        <ToolsEmptyState
          icon={Users}
          title={t(isSearching ? 'composerTools.noMatchingPeople' : 'composerTools.noPeople')}
          hint={isSearching ? null : t('composerTools.noPeopleHint')}
        />
      }
    />
  );
}
