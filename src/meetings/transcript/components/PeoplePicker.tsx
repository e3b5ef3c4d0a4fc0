/*
 * Lists the people found in the user's meetings, with a search field above, and reports the chosen
 * one as a change to the speaker form. The search text, the pages and the loading state belong to
 * the `people` object that the parent passes in, while the choice lives in the parent's form. A
 * tap on a row thus goes up through `onChange` and comes back as `chosen`, which marks the row.
 */
import { StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import type { MeetingPerson, useMeetingPeople } from '@/meetings/data/people';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { ListRow } from '@/ui/controls/ListRow';
import { SearchField } from '@/ui/controls/SearchField';
import { Text } from '@/ui/controls/Text';
import { PagedList } from '@/ui/list/PagedList';
import { useRefresh } from '@/ui/list/useRefresh';
import { Tag } from '@/ui/Tag';
import { choosePerson, type SpeakerForm } from '../data/speakerForm';
import { getSpeakerEditCopy } from '../speakerEdit.copy';

type PeoplePickerProps = {
  /**
   * The parent calls the hook and hands over its result, so the search and the loaded pages
   * outlive this picker when the user switches to another mode and back.
   */
  people: ReturnType<typeof useMeetingPeople>;
  chosen: SpeakerForm['person'];
  onChange: (change: Partial<SpeakerForm>) => void;
};

/** Lets the user choose who a speaker is, among the people of their meetings. */
export function PeoplePicker({ people, chosen, onChange }: PeoplePickerProps) {
  const { text } = useCopy(getSpeakerEditCopy);
  const { colors } = useTheme();
  // One refresh with two triggers: `control` is the list's pull gesture, and `button` appears
  // under the error message.
  const refresh = useRefresh(people.refresh);

  // Emptying the field also drops the chosen person, whereas changing the query to other text
  // keeps the choice, even if that person is no longer among the results.
  function search(query: string) {
    people.setSearch(query);
    if (!query) onChange({ person: null });
  }

  // Loading and failure are shown outside the list: a spinner over the search field and a message
  // above the rows. The list therefore gets `loading={null}` and `isError: false`, and rows that
  // are already loaded stay visible. After an error `hasNextPage` is false, so that reaching the
  // end doesn't request the failing page again; the user has to refresh.
  return (
    <View style={styles.picker}>
      <View>
        <SearchField value={people.search} onChangeText={search} placeholder={text('searchPlaceholder')} />
        {people.isLoading ? (
          <View style={styles.spinner}>
            <ActivityIndicator color={colors.primary} />
          </View>
        ) : null}
      </View>
      {people.error ? (
        <Text role="alert" size={13} color="destructive" align="start">
          {text('peopleLoadFailed')}
        </Text>
      ) : null}
      {people.error ? refresh.button : null}
      <View style={styles.list}>
        <PagedList
          nestedScrollEnabled
          data={people.people}
          keyExtractor={({ clusterKey }) => clusterKey}
          renderItem={({ item }) => (
            <PersonRow
              person={item}
              // Without a `person_cluster_key` from the service, only the `id` matches.
              isChosen={item.clusterKey === chosen?.clusterKey || item.id === chosen?.id}
              onPress={() => onChange(choosePerson(item))}
            />
          )}
          source={{
            isLoading: people.isLoading,
            isError: false,
            isFetchingNextPage: people.isLoadingMore,
            hasNextPage: people.hasNextPage && !people.error,
            fetchNextPage: people.fetchNextPage,
            refetch: people.refresh,
          }}
          onEndReachedThreshold={0.4}
          refreshControl={refresh.control}
          loading={null}
          empty={
            <Text role="status" size={13} color="mutedForeground" align="center" style={styles.empty}>
              {text(people.search ? 'noMatching' : 'startSearch')}
            </Text>
          }
        />
      </View>
    </View>
  );
}

/**
 * Keyed by evidence level. A new level needs a tone here and a text under `evidence.` as well,
 * since `PersonRow` looks up both by the same value.
 */
const TONES = { strong: 'success', mixed: 'warning', weak: 'mutedForeground' } as const;

function PersonRow({
  person,
  isChosen,
  onPress,
}: {
  person: MeetingPerson;
  isChosen: boolean;
  onPress: () => void;
}) {
  const { text, formatNumber } = useCopy(getSpeakerEditCopy);
  const { colors } = useTheme();
  const { meetingCount: count, evidenceLevel } = person;
  // The last entry is false for a person outside this meeting, and `filter(Boolean)` removes it
  // before joining. Someone without an email who was in 3 meetings, but not this one, gets two
  // parts with one dot between them. An empty email isn't replaced by the 'noEmail' text, as `??`
  // reacts only to null and undefined, so it is filtered out too.
  const facts = [
    person.primaryEmail ?? text('noEmail'),
    text(count === 1 ? 'meetingCountOne' : 'meetingCountOther', { count: formatNumber(count) }),
    person.appearsInCurrentMeeting && text('inThisMeeting'),
  ];

  return (
    <ListRow
      label={person.displayName}
      labelProps={{ size: 14, weight: 'semiBold' }}
      description={facts.filter(Boolean).join(' · ')}
      trailing={
        <Tag
          label={text(`evidence.${evidenceLevel}`)}
          color={TONES[evidenceLevel]}
          fill={0.12}
          labelProps={{ weight: 'medium', style: styles.capital }}
          style={styles.evidence}
        />
      }
      selected={isChosen}
      haptic="selection"
      onPress={onPress}
      style={[
        styles.person,
        isChosen && { borderColor: colors.primary, backgroundColor: withAlpha(colors.primary, 0.08) },
      ]}
    />
  );
}

/**
 * A row has a transparent border even when it isn't chosen, so choosing it changes the color
 * without moving the content by a point. The spinner ignores touches, which lets taps reach the
 * search field beneath it. The fixed height gives the list its own scrolling area inside the
 * sheet.
 */
const styles = StyleSheet.create({
  picker: { gap: 6 },
  spinner: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    end: 44,
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  list: { height: 220 },
  empty: { paddingVertical: 32 },
  person: { borderWidth: 1, borderColor: 'transparent' },
  evidence: { paddingVertical: 2 },
  capital: { textTransform: 'capitalize' },
});
