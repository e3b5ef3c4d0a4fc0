import Plus from 'lucide-react-native/icons/plus';
import Cross from 'lucide-react-native/icons/x';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { getBrandKitCopy } from '@/brand-kit/data/brandKitCopy';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { showAlert } from '@/services/alerts';
import { haptics } from '@/services/device/system/haptics';
import { useTheme } from '@/theme/ThemeProvider';
import { Chip } from '@/ui/controls/Chip';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';
import { TextField } from '@/ui/controls/TextField';
import { Row } from '@/ui/Row';
import { KitField, Wrap } from './fields';

type Props = {
  label: string;
  helper: string;
  values?: string[];
  onChange: (list: string[]) => void;
  placeholder?: string;
  maxItems: number;
  maxItemLength: number;
  suggestions?: string[];
  disabled: boolean;
};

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
  const [typed, setTyped] = useState('');
  const has = (entry: string) => values.some((value) => value.toLowerCase() === entry.toLowerCase());
  const offered = suggestions.filter((entry) => !has(entry));

  function add(given: string) {
    const entry = given.trim();
    if (!entry) return;
    if (entry.length > maxItemLength)
      return showAlert(text('tooLong'), text('keepEntriesUnder', { count: maxItemLength }));
    if (has(entry)) return;
    haptics.selection();
    onChange([...values, entry]);
    setTyped('');
  }

  return (
    <KitField
      label={label}
      help={helper}
      counter={`${formatNumber(values.length)}/${formatNumber(maxItems)}`}
    >
      {values.length > 0 ? (
        <Wrap>
          {values.map((value, index) => (
            <Row
              key={value}
              style={[styles.chip, disabled && styles.still, { backgroundColor: colors.accentSoft }]}
            >
              <Text size={13} style={styles.entry}>
                {value}
              </Text>
              {disabled ? null : (
                <IconButton
                  icon={Cross}
                  iconSize={14}
                  label={text('removeValue', { value })}
                  haptic="selection"
                  onPress={() => onChange(values.filter((_, at) => at !== index))}
                />
              )}
            </Row>
          ))}
        </Wrap>
      ) : null}
      {disabled || values.length >= maxItems ? null : (
        <>
          <Row gap={8}>
            <TextField
              accessibilityLabel={label}
              placeholder={placeholder ?? text('addReturn')}
              value={typed}
              onChangeText={setTyped}
              maxLength={maxItemLength}
              returnKeyType="done"
              submitBehavior="submit"
              onSubmitEditing={() => add(typed)}
              containerStyle={styles.grow}
            />
            <IconButton
              icon={Plus}
              label={text('addEntry')}
              fill="primary"
              color="primaryForeground"
              disabled={!typed.trim()}
              onPress={() => add(typed)}
            />
          </Row>
          {offered.length > 0 ? (
            <Wrap>
              {offered.map((entry) => (
                <Chip key={entry} icon={Plus} label={entry} textSize={12} onPress={() => add(entry)} />
              ))}
            </Wrap>
          ) : null}
        </>
      )}
    </KitField>
  );
}

const styles = StyleSheet.create({
  chip: { maxWidth: '100%', borderRadius: 22, paddingStart: 14 },
  still: { paddingEnd: 14 },
  entry: { flexShrink: 1, paddingVertical: 8 },
  grow: { flex: 1 },
});
