/*
 * Shows a list of short texts as chips, with a field to add more and suggestions to pick from. The
 * parent owns the list: useAddItemField reads `values` and reports changes through `onChange`. Two
 * lists matter here, `values` with the text still being typed, and `entry.addedEntries` with the
 * finished chips, and the limits depend on which one is counted. When disabled, only the chips
 * remain, without their remove buttons.
 */
import Plus from 'lucide-react-native/icons/plus';
import Cross from 'lucide-react-native/icons/x';
import { StyleSheet } from 'react-native';
import { getBrandKitCopy } from '@/brand-kit/data/brandKitCopy';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { useTheme } from '@/theme/ThemeProvider';
import { AddItemField } from '@/ui/controls/AddItemField';
import { Chip } from '@/ui/controls/Chip';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';
import { TooLongWarning } from '@/ui/controls/TooLongWarning';
import { useAddItemField } from '@/ui/hooks/useAddItemField';
import { Row } from '@/ui/Row';
import { KitField, WrappingRow } from './fields';

type Props = {
  label: string;
  helper: string;
  /**
   * Left out when nothing has been stored yet, which counts as an empty list.
   */
  values?: string[];
  onChange: (list: string[]) => void;
  placeholder?: string;
  maxItems: number;
  /**
   * Only handed to the warning below the field. This component doesn't shorten a text that is too
   * long.
   */
  maxItemLength: number;
  suggestions?: string[];
  disabled: boolean;
};

/** Edits a list of short texts, such as words that the brand avoids. */
export function ChipListEditor(props: Props) {
  const { formatNumber } = useLocalization();
  const {
    label,
    helper,
    values = [],
    onChange,
    placeholder,
    maxItems,
    maxItemLength,
    suggestions = [],
    disabled,
  } = props;
  const { text } = useCopy(getBrandKitCopy);
  const { colors } = useTheme();
  // Case is ignored, so "Bold" and "bold" are the same entry, both for the field and for hiding
  // used suggestions.
  const isSame = (entry: string, other: string) => entry.toLowerCase() === other.toLowerCase();
  // `values` includes the text that is still being typed, unlike `entry.addedEntries`.
  const entry = useAddItemField({ values, onChange, isSame });
  // Compared with `values`, so a suggestion also disappears once the user has typed it out in
  // full.
  const unusedSuggestions = suggestions.filter(
    (suggestion) => !values.some((value) => isSame(suggestion, value)),
  );

  // The field depends on the finished chips, not on `values`; otherwise it would vanish while the
  // last entry is being typed. With a maximum of 5, four chips and a typed text make the counter
  // show 5/5: the field stays, but the suggestions go, as there is no room for another. Chips use
  // their text as the React key, so the finished entries have to differ from each other.
  return (
    <KitField
      label={label}
      help={helper}
      counter={`${formatNumber(values.length)}/${formatNumber(maxItems)}`}
    >
      {entry.addedEntries.length > 0 ? (
        <WrappingRow>
          {entry.addedEntries.map((value, index) => (
            <Row
              key={value}
              style={[styles.chip, disabled && styles.readOnly, { backgroundColor: colors.accentSoft }]}
            >
              <Text size={13} style={styles.entry}>
                {value}
              </Text>
              {disabled ? null : (
                <IconButton
                  icon={Cross}
                  iconSize={14}
                  label={text('removeValue', { value })}
                  removesItem
                  haptic="selection"
                  onPress={() => entry.removeAt(index)}
                />
              )}
            </Row>
          ))}
        </WrappingRow>
      ) : null}
      {disabled || entry.addedEntries.length >= maxItems ? null : (
        <>
          <AddItemField
            {...entry.field}
            accessibilityLabel={label}
            placeholder={placeholder ?? text('addReturn')}
            addLabel={text('addEntry')}
          />
          <TooLongWarning text={entry.field.value} limit={maxItemLength} />
          {unusedSuggestions.length > 0 && values.length < maxItems ? (
            <WrappingRow>
              {unusedSuggestions.map((suggestion) => (
                <Chip
                  key={suggestion}
                  icon={Plus}
                  label={suggestion}
                  textSize={12}
                  usesTypedText="keeps focus"
                  onPress={() => entry.choose(suggestion)}
                />
              ))}
            </WrappingRow>
          ) : null}
        </>
      )}
    </KitField>
  );
}

/**
 * `readOnly` adds the end padding that a chip needs when it has no remove button to fill that
 * side.
 */
const styles = StyleSheet.create({
  chip: { maxWidth: '100%', borderRadius: 22, paddingStart: 14 },
  readOnly: { paddingEnd: 14 },
  entry: { flexShrink: 1, paddingVertical: 8 },
});
