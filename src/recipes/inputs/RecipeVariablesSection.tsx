/*
 * Lists a recipe's variables, each with a title, the input for its type, and a message when a
 * required one is missing. Entries live in the form's store, and each block subscribes to its own
 * by a state key. The section itself holds only which picker is open. An input reports changes
 * through callbacks that write to the form, and the new value returns to it through the store,
 * merged with the variable's default.
 */
import { type ComponentType, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useOwnContexts } from '@/contexts/data/ownContexts';
import { useCopy } from '@/i18n/useCopy';
import { useStore } from '@/services/createStore';
import { lookUp } from '@/services/parse';
import { useTheme } from '@/theme/ThemeProvider';
import { SectionLabel } from '@/ui/controls/SectionLabel';
import { Text } from '@/ui/controls/Text';
import type { RecipeVariable, VariableType } from '../data/recipeRecord';
import { effectiveValueOf, getVariableStateKey, isRecipeVariableFilled } from '../data/recipeRuntime';
import { toTitleCase } from '../data/variableValues';
import { getRecipeDetailCopy } from '../recipeDetail.copy';
import { MultiselectInput, ProjectInput, SelectInput, SliderInput, ToggleInput } from './ChoiceInputs';
import { FileInput, ImageInput } from './FileInputs';
import type { InputProps } from './inputProps';
import { LocationInput } from './LocationInput';
import { MomentInput } from './MomentInput';
import type { RecipeForm } from './recipeForm';
import { ColorInput, EmailInput, LineInput, NumberInput, TextareaInput, UrlInput } from './TypedInputs';

/**
 * The `Record` type makes the compiler demand an input for each variable type.
 */
const INPUTS: Record<VariableType, ComponentType<InputProps>> = {
  text: LineInput,
  textarea: TextareaInput,
  number: NumberInput,
  email: EmailInput,
  url: UrlInput,
  color: ColorInput,
  select: SelectInput,
  multiselect: MultiselectInput,
  toggle: ToggleInput,
  slider: SliderInput,
  project: ProjectInput,
  // These wrappers are created once, here. Made during rendering, they would be new component
  // types each time, and React would remount the input and lose its state.
  date: (props) => <MomentInput {...props} kind="date" />,
  time: (props) => <MomentInput {...props} kind="time" />,
  datetime: (props) => <MomentInput {...props} kind="datetime" />,
  location: LocationInput,
  image: ImageInput,
  file: FileInput,
};

type RecipeVariablesSectionProps = {
  variables: RecipeVariable[];
  form: RecipeForm;
  /**
   * Turns on the messages for all missing variables, including those the user hasn't visited.
   */
  hasAttemptedSubmit: boolean;
  /** The variable that is briefly highlighted. */
  flashKey: string | null;
  /**
   * Receives null when a block's view goes away, so an implementation must cope with both.
   */
  noteVariableView: (key: string, block: View | null) => void;
  onVariableFocus: (key: string) => void;
};

export function RecipeVariablesSection({ variables, flashKey, ...section }: RecipeVariablesSectionProps) {
  const { text } = useCopy(getRecipeDetailCopy);
  // One key for the whole section, so opening a picker closes the one of another variable.
  const [openPickerKey, setOpenPickerKey] = useState<string | null>(null);
  // Must stay below the hooks, which have to run in every render.
  if (variables.length === 0) return null;

  return (
    <View style={styles.section}>
      <SectionLabel>{text('section.variables')}</SectionLabel>
      {variables.map((variable, index) => {
        // Identifies the variable in the form's store, for the highlight, for the open picker and
        // as the React key. It depends on the index too, so it must be computed with the
        // variable's position in this same list.
        const key = getVariableStateKey(variable, index);
        // A type without an entry in `INPUTS` gets the plain text field, so the variable can still
        // be filled in.
        return (
          <VariableBlock
            key={key}
            {...section}
            variable={variable}
            Input={lookUp(INPUTS, variable.type) ?? LineInput}
            stateKey={key}
            isFlashing={flashKey === key}
            isPicking={openPickerKey === key}
            onPicking={(isPicking) => setOpenPickerKey(isPicking ? key : null)}
          />
        );
      })}
    </View>
  );
}

/**
 * The section's remaining props are passed through unchanged, while the list-wide keys are
 * narrowed to flags for this one variable.
 */
type VariableBlockProps = Omit<RecipeVariablesSectionProps, 'variables' | 'flashKey'> &
  Pick<InputProps, 'variable' | 'isPicking' | 'onPicking'> & {
    Input: ComponentType<InputProps>;
    stateKey: string;
    isFlashing: boolean;
  };

/**
 * A shared array, so a variable without files gets the same reference with each read. A new `[]`
 * would look like a change.
 */
const NO_FILES: InputProps['files'] = [];

/** Doesn't render again when another variable's entry changes. */
function VariableBlock({
  variable,
  Input,
  stateKey,
  form,
  hasAttemptedSubmit,
  ...block
}: VariableBlockProps) {
  const { colors } = useTheme();
  const { text } = useCopy(getRecipeDetailCopy);
  // Undefined when the user has entered nothing; the next line then resolves what applies instead.
  const entered = useStore(form.entries, ({ values }) => values[stateKey]);
  const value = effectiveValueOf(variable, entered, useOwnContexts().data);
  const files = useStore(form.entries, ({ fileAttachments }) => fileAttachments[stateKey] ?? NO_FILES);
  // Set by the first blur, so a required field doesn't complain before the user has been there.
  // The location, colour, moment and file inputs never call `onBlur`, so their message waits for
  // an attempt to submit.
  const [isTouched, setTouched] = useState(false);
  /** An emptied field stays empty until it loses the focus, and then shows the default. */
  const [isEmptied, setEmptied] = useState(false);

  const title = toTitleCase(variable.label || variable.name);
  // The visible title may be empty, but the label for screen readers and messages may not.
  const label = title || text('variable.field');
  // Checks the effective value, so a default can satisfy a required variable without any entry.
  const isMissing =
    variable.required && (hasAttemptedSubmit || isTouched) && !isRecipeVariableFilled(variable, value, files);
  // Highlighting changes only the width and a missing value only the colour. A variable with both
  // gets a border of 2 in the destructive colour.
  const frame = {
    borderWidth: block.isFlashing ? 2 : isMissing ? 1 : StyleSheet.hairlineWidth,
    borderColor: isMissing ? colors.destructive : colors.border,
  };

  return (
    <View ref={(view) => block.noteVariableView(stateKey, view)} collapsable={false} style={styles.block}>
      <Text size={14} weight="medium" align="start">
        {title}
        {variable.required && <Text color="destructive"> *</Text>}
      </Text>
      <View role="group" aria-label={label} style={[styles.box, { backgroundColor: colors.inputSurface }]}>
        <Input
          variable={variable}
          label={label}
          value={value}
          // An empty entry is removed, so the variable's default applies again.
          onChange={(next) => form.setValue(stateKey, next || undefined)}
          typed={isEmptied ? '' : value}
          onType={(next) => {
            // Storing undefined brings the default back as `value`. Without this flag it would
            // reappear in the field as soon as the user deletes the last character.
            setEmptied(next === '');
            form.setValue(stateKey, next || undefined);
          }}
          files={files}
          onChangeFiles={(change) => form.changeFiles(stateKey, change)}
          onFocus={() => block.onVariableFocus(stateKey)}
          onBlur={() => {
            // From here `typed` follows `value` again, so a field left empty now shows the
            // default.
            setEmptied(false);
            setTouched(true);
          }}
          isPicking={block.isPicking}
          onPicking={block.onPicking}
        />
        {/* On top of the box, so a thicker border doesn't move the content. */}
        <View style={[StyleSheet.absoluteFill, styles.box, styles.frame, frame]} />
      </View>
      {isMissing && (
        <Text role="alert" size={12} color="destructive" align="start">
          {text('variable.required', { label })}
        </Text>
      )}
    </View>
  );
}

/**
 * The frame covers the whole input, so it must let touches through.
 */
const styles = StyleSheet.create({
  section: { gap: 16 },
  block: { gap: 6 },
  box: { borderRadius: 14 },
  frame: { pointerEvents: 'none' },
});
