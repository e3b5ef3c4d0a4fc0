import { type ComponentType, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { lookUp } from '@/services/parse';
import { useTheme } from '@/theme/ThemeProvider';
import { SectionLabel } from '@/ui/controls/SectionLabel';
import { Text } from '@/ui/controls/Text';
import type { RecipeVariable } from '../data/recipeRecord';
import { readRecipeInput } from '../data/recipeRuntime';
import { toTitleCase } from '../data/variableValues';
import { getRecipeDetailCopy } from '../recipeDetail.copy';
import { MultiselectInput, ProjectInput, SelectInput, SliderInput, ToggleInput } from './ChoiceInputs';
import { FileInput, ImageInput } from './FileInputs';
import type { InputProps } from './inputProps';
import { LocationInput } from './LocationInput';
import { MomentInput } from './MomentInput';
import { ColorInput, EmailInput, LineInput, NumberInput, TextareaInput, UrlInput } from './TypedInputs';
import type { RecipeForm } from './useRecipeForm';

const INPUTS: Record<string, ComponentType<InputProps>> = {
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
  hasAttemptedSubmit: boolean;
  /** The variable that is highlighted for a moment. */
  flashKey: string | null;
  onBlock: (key: string, block: View | null) => void;
  onVariableFocus: (key: string) => void;
};

export function RecipeVariablesSection(props: RecipeVariablesSectionProps) {
  const { variables, form, hasAttemptedSubmit, flashKey, onBlock, onVariableFocus } = props;
  const { colors } = useTheme();
  const { text } = useCopy(getRecipeDetailCopy);
  const [touchedKeys, setTouchedKeys] = useState(() => new Set<string>());
  const [pickerKey, setPickerKey] = useState<string | null>(null);
  if (variables.length === 0) return null;

  return (
    <View style={styles.section}>
      <SectionLabel>{text('section.variables')}</SectionLabel>
      {readRecipeInput(variables, form.input).map(({ variable, key, shown, files, isFilled }) => {
        const Input = lookUp(INPUTS, variable.type) ?? LineInput;
        const title = toTitleCase(variable.label || variable.name);
        const label = title || text('variable.field');
        const isMissed = variable.required && !isFilled && (hasAttemptedSubmit || touchedKeys.has(key));
        const frame = {
          borderWidth: flashKey === key ? 2 : isMissed ? 1 : StyleSheet.hairlineWidth,
          borderColor: isMissed ? colors.destructive : colors.border,
        };
        return (
          <View key={key} ref={(block) => onBlock(key, block)} collapsable={false} style={styles.block}>
            <Text size={14} weight="medium" align="start">
              {title}
              {variable.required && <Text color="destructive"> *</Text>}
            </Text>
            <View
              role="group"
              aria-label={label}
              style={[styles.box, { backgroundColor: colors.inputSurface }]}
            >
              <Input
                variable={variable}
                label={label}
                value={shown}
                onChange={(value) => form.setValue(key, value)}
                files={files}
                onChangeFiles={(next) => form.setFiles(key, next)}
                onFocus={() => onVariableFocus(key)}
                onBlur={() => setTouchedKeys((keys) => (keys.has(key) ? keys : new Set(keys).add(key)))}
                isPicking={pickerKey === key}
                onPicking={(isPicking) => setPickerKey(isPicking ? key : null)}
              />
              {/* Laid over the box, so that a thicker border moves nothing. */}
              <View style={[StyleSheet.absoluteFill, styles.box, styles.frame, frame]} />
            </View>
            {isMissed && (
              <Text role="alert" size={12} color="destructive" align="start">
                {text('variable.required', { label })}
              </Text>
            )}
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: 16 },
  block: { gap: 6 },
  box: { borderRadius: 14 },
  frame: { pointerEvents: 'none' },
});
