/*
 * Lists the options for one setting, with a search field above them. The request for the open
 * picker, including its query, lives in the session and not here, so typing replaces
 * `session.picker` and this component renders again with the filtered rows. Choosing an option
 * writes the new setup and closes the picker in a single change.
 */
import { Keyboard, StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { buildPickerRows, type PickerRow } from '@/models/effort/data/pickerRows';
import { getModelSetupSheetCopy } from '@/models/effort/modelSetup.copy';
import { ListRow } from '@/ui/controls/ListRow';
import { SearchField } from '@/ui/controls/SearchField';
import { Text } from '@/ui/controls/Text';
import { PagedList } from '@/ui/list/PagedList';
import { Row } from '@/ui/Row';
import { DetailsButton } from './DetailsButton';
import type { SetupSession } from './useSetupSession';

/**
 * The session's `picker` is null while no picker is open, so the parent has to check for that
 * before rendering this.
 */
type Props = { request: NonNullable<SetupSession['picker']>; session: SetupSession };

/** Lists the options for a job's setting, such as models. */
export function OptionPicker({ request, session }: Props) {
  const copy = useCopy(getModelSetupSheetCopy);

  // `request.pick` turns the chosen value into a complete working copy, so this component needn't
  // know which setting it edits. Both fields go in one `change`, so the new setup and the closed
  // picker arrive together.
  const pick = (value: string) => {
    // The search field may still have the focus, and the keyboard would otherwise cover the page
    // that comes next.
    Keyboard.dismiss();
    session.change({ workingCopy: request.pick(value), picker: null });
  };

  // Only options with a provider get a details button, which treats the option's value as a model
  // ID. Values of other settings, such as a thinking level, aren't model IDs.
  const renderRow = ({ item: row }: { item: PickerRow }) =>
    row.kind === 'section' ? (
      <Text
        role="heading"
        size={12}
        weight="bold"
        color="mutedForeground"
        align="start"
        style={styles.section}
      >
        {row.title}
      </Text>
    ) : (
      <Row>
        <ListRow
          role="button"
          label={row.option.label}
          selected={row.option.value === request.value}
          onPress={() => pick(row.option.value)}
          style={styles.choice}
        />
        {row.option.provider ? (
          <DetailsButton name={row.option.label} modelId={row.option.value} onShow={session.showDetails} />
        ) : null}
      </Row>
    );

  // The list's key is the trimmed query, so going from "at" to "atl" mounts a new list, while a
  // space typed after "at" keeps the list and its scroll position.
  return (
    <>
      <View style={styles.search}>
        <SearchField
          accessibilityLabel={copy.searchLabel}
          placeholder={copy.searchPlaceholder}
          value={request.query}
          onChangeText={(query) => session.change({ picker: { ...request, query } })}
        />
      </View>
      <PagedList
        // Scrolls each new search to the top.
        key={request.query.trim()}
        data={buildPickerRows(request.options, request.query)}
        keyExtractor={({ key }) => key}
        getItemType={({ kind }) => kind}
        inset={8}
        renderItem={renderRow}
        empty={
          <Text role="status" size={14} color="mutedForeground" align="center" style={styles.empty}>
            {copy.noMatches}
          </Text>
        }
      />
    </>
  );
}

const styles = StyleSheet.create({
  search: { paddingHorizontal: 20, paddingVertical: 8 },
  section: { paddingHorizontal: 12, paddingTop: 16, paddingBottom: 4 },
  choice: { flex: 1, minHeight: 46 },
  empty: { padding: 32 },
});
