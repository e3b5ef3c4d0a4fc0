/*
 * Shows one variable as a card whose header is always visible and whose fields appear only while
 * it is open. The card keeps no state: the parent decides which card is open, and each edit goes
 * up through `onChange` as a partial variable and comes back in the `variable` prop. The type of
 * the variable selects which of the extra settings appear between the type chips and the
 * placeholder field. Selects and multiselects share one component, and types without extra
 * settings show none.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import Trash2 from 'lucide-react-native/icons/trash-2';
import { StyleSheet, View } from 'react-native';
import { VARIABLE_TYPES } from '@/recipes/data/recipeRecord';
import { useEditorTexts } from '@/recipes/editor/data/editorTexts';
import { Card } from '@/ui/Card';
import { Button } from '@/ui/controls/Button';
import { Chip } from '@/ui/controls/Chip';
import { Icon } from '@/ui/controls/Icon';
import { ListRow } from '@/ui/controls/ListRow';
import { Pressable } from '@/ui/controls/Pressable';
import { TextField } from '@/ui/controls/TextField';
import { Row } from '@/ui/Row';
import { Tag } from '@/ui/Tag';
import { Labelled, layout, Note, VariableBadge } from '../editorParts';
import { OptionSettings, type SettingsProps, SliderSettings, ToggleSettings } from './TypeSettings';

/**
 * Adds what the list controls to the props of the settings: whether the card is open, and what
 * happens when its header or its remove button is pressed. `onRemove` only reports the press, so
 * any question to the user is up to the parent.
 */
type VariableCardProps = SettingsProps & { isOpen: boolean; onToggle: () => void; onRemove: () => void };

/** The settings of a variable, which fills a placeholder in the prompt. */
export function VariableCard({ variable, onChange, isOpen, onToggle, onRemove }: VariableCardProps) {
  const { text, variableType } = useEditorTexts();
  const { name, type } = variable;
  // Passed on unchanged to the settings of the chosen type, so their edits take the same way up as
  // those of the card's own fields.
  const settings = { variable, onChange };

  // Closing the card unmounts its fields, which drops a half-typed slider number but no stored
  // setting. A type chip sends only the new type, so options entered for a select are still there
  // after a change to text and back.
  return (
    <Card style={styles.card}>
      <Pressable expanded={isOpen} haptic="lightImpact" onPress={onToggle}>
        <Row gap={8} style={styles.header}>
          <Row gap={8} style={[layout.fill, layout.wrap]}>
            <VariableBadge name={name} />
            <Tag label={variableType(type)} />
            {variable.required === true && (
              <Note size={11} weight="medium" color="destructive">
                {text('variables.required')}
              </Note>
            )}
          </Row>
          <Icon source={isOpen ? ChevronUp : ChevronDown} size={18} color="mutedForeground" />
        </Row>
      </Pressable>
      {isOpen && (
        <View style={styles.fields}>
          <TextField
            label={text('variables.displayLabel')}
            placeholder={text('variables.displayLabelPlaceholder')}
            value={variable.label ?? ''}
            onChangeText={(label) => onChange({ label })}
          />
          <Labelled label={text('variables.inputType')}>
            <Row gap={8} style={layout.wrap}>
              {VARIABLE_TYPES.map((offered) => (
                <Chip
                  key={offered}
                  label={text(`variableType.${offered}`)}
                  selected={offered === type}
                  color={offered === type ? 'primary' : undefined}
                  haptic="lightImpact"
                  onPress={() => onChange({ type: offered })}
                />
              ))}
            </Row>
          </Labelled>
          {(type === 'select' || type === 'multiselect') && <OptionSettings {...settings} />}
          {type === 'slider' && <SliderSettings {...settings} />}
          {type === 'toggle' && <ToggleSettings {...settings} />}
          <TextField
            label={text('variables.placeholder')}
            placeholder={text('variables.valuePlaceholder')}
            value={variable.placeholder ?? ''}
            onChangeText={(placeholder) => onChange({ placeholder })}
          />
          <ListRow
            label={text('variables.required')}
            feedback="none"
            toggle={{
              value: variable.required === true,
              // Stores an explicit true or false. A variable that has no `required` yet counts as
              // optional, here and in the header.
              onValueChange: (required) => onChange({ required }),
            }}
            style={styles.required}
          />
          <Button
            variant="outline"
            color="destructive"
            icon={Trash2}
            label={text('variables.remove')}
            accessibilityLabel={text('variables.delete', { name })}
            hitSlop={8}
            haptic="mediumImpact"
            onPress={onRemove}
          />
        </View>
      )}
    </Card>
  );
}

/**
 * The card has no padding of its own, so the header's 14 belongs to the area that can be pressed.
 * `fields` sets no top padding because the header already leaves that space.
 */
const styles = StyleSheet.create({
  card: { gap: 0, padding: 0 },
  header: { padding: 14 },
  fields: { gap: 16, paddingHorizontal: 14, paddingBottom: 14 },
  required: { minHeight: 44, paddingHorizontal: 0, paddingVertical: 0 },
});
