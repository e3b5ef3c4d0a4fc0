/** Inputs for a recipe's variables that need no typing. */

import Folder from 'lucide-react-native/icons/folder';
import SlidersHorizontal from 'lucide-react-native/icons/sliders-horizontal';
import ToggleLeft from 'lucide-react-native/icons/toggle-left';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useShareLabels } from '@/contexts/components/useShareLabels';
import { getContextsTabCopy } from '@/contexts/contextsTab.copy';
import { useOwnContexts } from '@/contexts/data/ownContexts';
import { useCopy } from '@/i18n/useCopy';
import { ValueSlider } from '@/services/device/input/ValueSlider';
import { haptics } from '@/services/device/system/haptics';
import { useTheme } from '@/theme/ThemeProvider';
import { Chip } from '@/ui/controls/Chip';
import { EmptyState } from '@/ui/controls/EmptyState';
import { Icon } from '@/ui/controls/Icon';
import { ListRow } from '@/ui/controls/ListRow';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { TickBox } from '@/ui/controls/TickBox';
import { ErrorState } from '@/ui/ErrorState';
import { ListSpinner } from '@/ui/list/ListStates';
import { Row } from '@/ui/Row';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { isSwitchedOn, readChoices, sliderOf, toggleMultiselect } from '../data/variableValues';
import { getRecipeDetailCopy } from '../recipeDetail.copy';
import { PickerLine } from './InputLine';
import type { InputProps } from './inputProps';

/**
 * Options double as React keys in the inputs below, so duplicates have to go first. The Set keeps
 * the first occurrence and the order: ['a', 'b', 'a'] becomes ['a', 'b']. A variable without
 * options gives an empty list, and its input renders no choices.
 */
const uniqueOptionsOf = ({ options = [] }: InputProps['variable']) => [...new Set(options)];

/**
 * The value is the text of the chosen option, compared exactly. A value that matches no option
 * leaves every chip unselected, and pressing the selected chip passes the same value again, so a
 * choice can be replaced here but not cleared.
 */
export const SelectInput = ({ variable, value, onChange }: InputProps) => (
  <Row gap={8} style={styles.chips}>
    {uniqueOptionsOf(variable).map((option) => (
      <Chip
        key={option}
        role="radio"
        label={option}
        numberOfLines={3}
        selected={option === value}
        haptic="lightImpact"
        onPress={() => onChange(option)}
        style={styles.shrinks}
      />
    ))}
  </Row>
);

/**
 * Several choices share the one value of the variable. This component keeps no state of its own:
 * `readChoices` takes the value apart for display, and each press hands the undivided value to
 * `toggleMultiselect`, whose result becomes the next value.
 */
export function MultiselectInput({ variable, value, onChange }: InputProps) {
  const options = uniqueOptionsOf(variable);
  // Reading and toggling must use the same deduplicated options. The result serves both the
  // checkbox state for accessibility and the visible tick, so the two can't disagree.
  const choices = readChoices(value, options);
  return (
    <View style={styles.ticks}>
      {options.map((option) => (
        <Pressable
          key={option}
          role="checkbox"
          selected={choices.includes(option)}
          haptic="lightImpact"
          onPress={() => onChange(toggleMultiselect(value, options, option))}
        >
          <Row gap={12} style={styles.tick}>
            <TickBox isTicked={choices.includes(option)} />
            <Text align="start" style={styles.shrinks}>
              {option}
            </Text>
          </Row>
        </Pressable>
      ))}
    </View>
  );
}

/**
 * The switch's boolean is stored as the string 'true' or 'false', and `isSwitchedOn` turns the
 * stored value back into a boolean on the next render.
 */
export function ToggleInput({ variable, label, value, onChange }: InputProps) {
  const { text } = useCopy(getRecipeDetailCopy);
  const isOn = isSwitchedOn(value);
  // With `||`, an empty label falls back to the translated yes or no, just as a missing one does.
  // The row shows only this state, so the accessibility label puts the variable's label before it,
  // as in "Formal, Yes".
  const state = isOn
    ? variable.trueLabel || text('variable.yes')
    : variable.falseLabel || text('variable.no');
  return (
    <ListRow
      icon={<Icon source={ToggleLeft} size={18} color="mutedForeground" />}
      label={state}
      accessibilityLabel={`${label}, ${state}`}
      labelProps={{ size: 16, weight: 'regular' }}
      haptic="lightImpact"
      toggle={{ value: isOn, onValueChange: (on) => onChange(String(on)) }}
    />
  );
}

/**
 * The number shown and the slider's position both come from `read(value)`, so they stay in step. A
 * move goes back through `write`, which turns the position into the value to store.
 */
export function SliderInput({ variable, label, value, onChange }: InputProps) {
  const { colors } = useTheme();
  // What remains in `range`, including the `min` and `max` printed under the track, is spread into
  // the slider. Props written after the spread win over any of the same name in it.
  const { read, write, ...range } = sliderOf(variable);
  return (
    <View style={styles.slider}>
      <Row style={styles.ends}>
        <SlidersHorizontal size={18} color={colors.mutedForeground} />
        <Text size={22} weight="semiBold" color="primary">
          {read(value)}
        </Text>
      </Row>
      <ValueSlider
        {...range}
        label={label}
        value={read(value)}
        color={colors.primary}
        trackColor={colors.border}
        onChange={(position) => onChange(write(position))}
      />
      <Row style={styles.ends}>
        <Text size={12} color="mutedForeground">
          {range.min}
        </Text>
        <Text size={12} color="mutedForeground">
          {range.max}
        </Text>
      </Row>
    </View>
  );
}

/** Chooses one of the user's contexts, which recipes call projects. */
export function ProjectInput({ label, value, onChange }: InputProps) {
  const { colors } = useTheme();
  const { text } = useCopy(getRecipeDetailCopy);
  const { errors } = useCopy(getContextsTabCopy);
  // `contexts` is undefined until a list has loaded, which differs from an empty list: the sheet
  // shows a spinner or an error for the first and the empty state for the second.
  const { data: contexts, error, isError, isFetching, refetch } = useOwnContexts();
  const shareLabelOf = useShareLabels();
  const [isOpen, setOpen] = useState(false);

  // The value is the context's id, not its name. The name is looked up on each render, so the line
  // shows the name in the current list, and has none while the list is loading or lacks that id.
  function choose(id: string) {
    onChange(id);
    setOpen(false);
    haptics.lightImpact();
  }

  // Both the spinner and the error require that there is no list, so a failed refetch doesn't hide
  // contexts that are already loaded.
  return (
    <>
      <PickerLine
        icon={Folder}
        label={label}
        chosen={contexts?.find(({ id }) => id === value)?.name}
        placeholder={text('variable.selectContext')}
        onPress={() => setOpen(true)}
      />
      <BottomSheet
        visible={isOpen}
        onClose={() => setOpen(false)}
        title={text('variable.selectContextTitle')}
      >
        {contexts?.length === 0 && <EmptyState icon={Folder} title={text('variable.noContexts')} />}
        {!contexts && !isError && <ListSpinner />}
        {!contexts && isError && (
          <ErrorState title={errors.load} error={error} retrying={isFetching} onRetry={() => refetch()} />
        )}
        {contexts?.map(({ id, name }) => (
          <ListRow
            key={id}
            icon={<Folder size={20} color={id === value ? colors.primary : colors.mutedForeground} />}
            label={name}
            description={shareLabelOf(id)}
            selected={id === value}
            onPress={() => choose(id)}
            style={id === value && { backgroundColor: colors.accentSoft }}
          />
        ))}
      </BottomSheet>
    </>
  );
}

/**
 * `shrinks` lets a long option give way inside its row instead of widening it. The minimum heights
 * of `chips` and `ticks` keep the input's space even without options.
 */
const styles = StyleSheet.create({
  chips: { flexWrap: 'wrap', minHeight: 48, padding: 10 },
  shrinks: { flexShrink: 1, minWidth: 0 },
  ticks: { minHeight: 48, paddingVertical: 4 },
  tick: { minHeight: 44, paddingHorizontal: 14, paddingVertical: 6 },
  slider: { paddingHorizontal: 14, paddingVertical: 10 },
  ends: { justifyContent: 'space-between' },
});
