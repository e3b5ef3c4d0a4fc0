/*
 * Renders a searchable list of options in a bottom sheet, with the chosen option tinted in the
 * caller's accent color. The caller owns both the search text and the chosen id, so the list is
 * filtered afresh on each render and no state is kept here. Pressing a row reports its id through
 * `onPick` and then closes the sheet, while the footer's reset button reports no id.
 */
import RotateCcw from 'lucide-react-native/icons/rotate-ccw';
import { StyleSheet } from 'react-native';
import { normalizeForSearch } from '@/services/normalizeForSearch';
import { ListRow } from '@/ui/controls/ListRow';
import { SearchField } from '@/ui/controls/SearchField';
import { SecondaryText } from '@/ui/controls/SecondaryText';
import { Text } from '@/ui/controls/Text';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { SheetList } from '@/ui/sheet/SheetList';
import { useSheetActions } from '@/ui/sheet/sheetActions';
import { STEP_SHEET, useTint } from '../planLook';
import { CloseSheetButton } from './CloseSheetButton';

/**
 * `searchTerms` is matched by the search but not shown, so it can hold words that the row itself
 * lacks.
 */
type Option = { id: string; label: string; description: string; searchTerms?: string };

type PickerSheetProps = {
  title: string;
  description: string;
  accent: string;
  options: Option[];
  value?: string;
  search: { value: string; onChangeText: (text: string) => void; placeholder: string };
  empty: string;
  /**
   * The two shapes are told apart by the presence of the `reset` key, so a caller passes one or
   * the other: a button that clears the choice, or plain text when there is nothing to clear.
   */
  footer: { reset: string } | { hint: string };
  /** Without an id, returns to the default. */
  onPick: (id?: string) => void;
  onClose: () => void;
};

/** For a step's options, such as its model or voice. */
export function PickerSheet({
  title,
  description,
  accent,
  options,
  value,
  search,
  empty,
  footer,
  onPick,
  onClose,
}: PickerSheetProps) {
  const searchText = normalizeForSearch(search.value.trim());
  // An option stays if one of its texts contains the whole query; the texts aren't joined, so a
  // query that spans label and description finds nothing. With an empty query `includes` is true
  // for any text, so the full list is shown.
  const matching = options.filter((option) =>
    [option.label, option.description, option.searchTerms].some((name) =>
      normalizeForSearch(name ?? '').includes(searchText),
    ),
  );

  return (
    <BottomSheet
      visible
      avoidKeyboard
      scrolls={false}
      {...STEP_SHEET}
      title={title}
      description={description}
      onClose={onClose}
      header={<SearchField autoFocusOnDesktop {...search} />}
      footer={
        'reset' in footer ? (
          <CloseSheetButton
            variant="secondary"
            icon={RotateCcw}
            label={footer.reset}
            haptic="lightImpact"
            onPress={() => onPick()}
          />
        ) : (
          <SecondaryText align="center">{footer.hint}</SecondaryText>
        )
      }
    >
      <SheetList
        data={matching}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => (
          <OptionRow option={item} accent={accent} isChosen={item.id === value} onPick={onPick} />
        )}
        empty={
          <Text role="status" color="mutedForeground" align="center" style={styles.empty}>
            {empty}
          </Text>
        }
      />
    </BottomSheet>
  );
}

type OptionRowProps = Pick<PickerSheetProps, 'accent' | 'onPick'> & { option: Option; isChosen: boolean };

/**
 * A component rather than inline JSX in `renderItem`, because that is a plain callback and the
 * hooks here need a component.
 */
function OptionRow({ option, accent, isChosen, onPick }: OptionRowProps) {
  const tint = useTint();
  const { close } = useSheetActions();
  return (
    <ListRow
      label={option.label}
      description={option.description}
      labelProps={{ numberOfLines: 1 }}
      descriptionProps={{ numberOfLines: 1 }}
      selected={isChosen}
      haptic="selection"
      onPress={() => {
        onPick(option.id);
        close();
      }}
      style={[
        styles.row,
        isChosen && { backgroundColor: tint(accent, 0.08), borderColor: tint(accent, 0.4) },
      ]}
    />
  );
}

const styles = StyleSheet.create({
  row: { borderWidth: 1, borderColor: 'transparent' },
  empty: { padding: 32 },
});
