/** Settings that only some types of a recipe's variables have. */

import { useState } from 'react';
import { StyleSheet } from 'react-native';
import type { RecipeVariable } from '@/recipes/data/recipeRecord';
import { readNumber } from '@/recipes/data/variableValues';
import { useEditorTexts } from '@/recipes/editor/data/editorTexts';
import { asNumber } from '@/services/parse';
import { AddItemField } from '@/ui/controls/AddItemField';
import { Chip } from '@/ui/controls/Chip';
import { TextField } from '@/ui/controls/TextField';
import { useAddItemField } from '@/ui/hooks/useAddItemField';
import { Row } from '@/ui/Row';
import { Labelled, layout, RemovableChips } from '../editorParts';

/**
 * The props that the three settings components share. `onChange` takes only the settings that
 * changed, and the owner of the list merges them into the variable, so settings left out keep
 * their values.
 */
export type SettingsProps = {
  variable: RecipeVariable;
  onChange: (settings: Partial<RecipeVariable>) => void;
};

/**
 * Edits the choices of a select or multiselect variable. Nothing is kept here but what
 * `useAddItemField` holds for the entry field, as the list itself lives in the variable.
 */
export function OptionSettings({ variable, onChange }: SettingsProps) {
  const { text } = useEditorTexts();
  const entry = useAddItemField({
    values: variable.options ?? [],
    // Receives the whole new list after an addition or a removal, so it replaces `options` instead
    // of adding to it.
    onChange: (options) => onChange({ options }),
    clearsDuplicates: true,
  });

  return (
    <Labelled label={text('variables.options')}>
      <AddItemField
        {...entry.field}
        placeholder={text('variables.addOption')}
        addLabel={text('variables.addOption')}
      />
      <RemovableChips items={entry.addedEntries} onRemove={entry.removeAt} />
    </Labelled>
  );
}

/**
 * Shown for a part that the variable has no value for, and stored when the typed text gives no
 * usable number.
 */
const RANGE_DEFAULTS = { min: 0, max: 100, step: 1 };

const RANGE_PRESETS = [
  { key: 'variables.ratingPreset', range: { min: 1, max: 5, step: 1 } },
  { key: 'variables.scalePreset', range: { min: 1, max: 10, step: 1 } },
  { key: 'variables.percentagePreset', range: { min: 0, max: 100, step: 5 } },
] as const;

type RangePart = keyof typeof RANGE_DEFAULTS;

/**
 * Edits the range of a slider, either with a preset that sets all three parts or one field at a
 * time.
 */
export function SliderSettings({ variable, onChange }: SettingsProps) {
  const { text } = useEditorTexts();
  // The text as typed. The stored number would replace "0." before the user could type "0.5".
  const [typedPart, setTypedPart] = useState<{ part: RangePart; text: string } | null>(null);

  function changePart(part: RangePart, typed: string) {
    // One state serves the three fields, as only the field being typed in needs its raw text. The
    // others show their stored numbers.
    setTypedPart({ part, text: typed });
    // `||` rather than `??` also replaces 0, so a step of 0 is stored as 1 and the slider can
    // always move. The field still shows the typed "0" until it loses focus.
    onChange({ [part]: asNumber(readNumber(typed)) || RANGE_DEFAULTS[part] });
  }

  return (
    <Labelled label={text('variables.sliderRange')}>
      <Row gap={8} style={layout.wrap}>
        {RANGE_PRESETS.map(({ key, range }) => (
          <Chip
            key={key}
            label={text(key)}
            haptic="lightImpact"
            onPress={() => {
              // Without this, a field that is still focused would go on showing its typed text
              // instead of the number from the preset.
              setTypedPart(null);
              onChange(range);
            }}
          />
        ))}
      </Row>
      <Row gap={8}>
        {(['min', 'max', 'step'] as const).map((part) => (
          <TextField
            key={part}
            label={text(`variables.${part}`)}
            keyboardType="numbers-and-punctuation"
            value={typedPart?.part === part ? typedPart.text : String(variable[part] ?? RANGE_DEFAULTS[part])}
            onChangeText={(typed) => changePart(part, typed)}
            onBlur={() => setTypedPart(null)}
            containerStyle={layout.fill}
            style={styles.number}
          />
        ))}
      </Row>
    </Labelled>
  );
}

const TOGGLE_SIDES = [
  { field: 'trueLabel', label: 'variables.whenOn', defaultText: 'variables.yes' },
  { field: 'falseLabel', label: 'variables.whenOff', defaultText: 'variables.no' },
] as const;

/**
 * Edits the two labels of a toggle. An emptied label stays an empty string while the user types,
 * because `??` only replaces a missing one. On blur a blank label becomes undefined, so the
 * default word for yes or no shows again.
 */
export function ToggleSettings({ variable, onChange }: SettingsProps) {
  const { text } = useEditorTexts();
  return (
    <Labelled label={text('variables.toggleLabels')}>
      <Row gap={8}>
        {TOGGLE_SIDES.map(({ field, label, defaultText }) => (
          <TextField
            key={field}
            label={text(label)}
            placeholder={text(defaultText)}
            value={variable[field] ?? text(defaultText)}
            selectTextOnFocus
            onChangeText={(typed) => onChange({ [field]: typed })}
            onBlur={() => !variable[field]?.trim() && onChange({ [field]: undefined })}
            containerStyle={layout.fill}
          />
        ))}
      </Row>
    </Labelled>
  );
}

const styles = StyleSheet.create({ number: { textAlign: 'center' } });
