/*
 * Renders the labelled inputs for a persona's instructions, conversation language and accent
 * colour. Each input is controlled: it keeps no state of its own, draws the `value` it is given
 * and hands a new string to `onChange`, so the parent must pass that string back for the screen to
 * change. A shared wrapper puts the label above the input and leaves room beside it for an extra
 * such as the character counter. The length limits and the palette come from the draft module,
 * which applies the same limits when it turns a draft into input for saving.
 */
import Check from 'lucide-react-native/icons/check';
import type { PropsWithChildren, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { lookUp } from '@/services/parse';
import { getColorNames } from '@/theme/colorNames.copy';
import { useTheme } from '@/theme/ThemeProvider';
import { Chip } from '@/ui/controls/Chip';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { TextField } from '@/ui/controls/TextField';
import { TooLongWarning } from '@/ui/controls/TooLongWarning';
import { Row } from '@/ui/Row';
import { Eyebrow } from '@/voice/ui/components/Eyebrow';
import {
  LIVE_PERSONA_INSTRUCTION_MAX,
  LIVE_PERSONA_INSTRUCTION_MIN,
  PERSONA_ACCENT_COLORS,
} from '../data/personaDraft';
import { getPersonaLanguages } from '../personaLanguages.copy';
import { getVoicePersonaCopy } from '../voicePersona.copy';

export const PersonaField = ({
  label,
  aside,
  children,
}: PropsWithChildren<{ label: string; aside?: ReactNode }>) => (
  <View style={styles.field}>
    <Row style={styles.label}>
      <Eyebrow>{label}</Eyebrow>
      {aside}
    </Row>
    {children}
  </View>
);

type ChoiceProps = { value: string; onChange: (value: string) => void };

export function Instructions({ value, onChange }: ChoiceProps) {
  const { text } = useCopy(getVoicePersonaCopy);
  // Counts without the outer whitespace, as `inputFromDraft` does, so the counter agrees with the
  // length that is checked on saving: 19 letters and a space show 19/8000 and are still too short.
  const { length } = value.trim();
  // An empty field counts as short too, which colours the counter, but the message below the input
  // waits until something other than whitespace is typed.
  const isShort = length < LIVE_PERSONA_INSTRUCTION_MIN;
  return (
    <PersonaField
      label={text('instructionsLabel')}
      aside={
        <Text testID="voice-warning" size={12} color={isShort ? 'warning' : 'mutedForeground'}>
          {`${length}/${LIVE_PERSONA_INSTRUCTION_MAX}`}
        </Text>
      }
    >
      <TextField
        multiline
        value={value}
        onChangeText={onChange}
        accessibilityLabel={text('instructionsLabel')}
        placeholder={text('instructionsPlaceholder')}
        style={styles.instructions}
      />
      <TooLongWarning text={value} limit={LIVE_PERSONA_INSTRUCTION_MAX} />
      {isShort && length > 0 && (
        <Text testID="voice-warning" size={12} color="warning" align="start">
          {text('minimumCharacters', { count: LIVE_PERSONA_INSTRUCTION_MIN })}
        </Text>
      )}
    </PersonaField>
  );
}

export function Languages({ value, onChange }: ChoiceProps) {
  const { text } = useCopy(getVoicePersonaCopy);
  // The empty key stands for no fixed language. Pressing its chip passes '' to `onChange`, the
  // same value that a draft holds when the persona has no language.
  const names = { '': text('multilingual'), ...useCopy(getPersonaLanguages) };
  return (
    <PersonaField label={text('conversationLanguageLabel')}>
      <Row role="radiogroup" aria-label={text('conversationLanguageLabel')} gap={8} style={styles.wrap}>
        {Object.entries(names).map(([language, name]) => (
          <Chip
            key={language}
            role="radio"
            label={name}
            selected={language === value}
            onPress={() => onChange(language)}
          />
        ))}
      </Row>
      <Text size={12} color="mutedForeground" align="start">
        {value
          ? text('fixedLanguageHelp', { language: lookUp(names, value) ?? value })
          : text('multilingualHelp')}
      </Text>
    </PersonaField>
  );
}

export function Swatches({ value, onChange }: ChoiceProps) {
  const { colors } = useTheme();
  const { text } = useCopy(getVoicePersonaCopy);
  const names = useCopy(getColorNames);
  return (
    <PersonaField label={text('accentColorLabel')}>
      <Row role="radiogroup" aria-label={text('accentColorLabel')} gap={10} style={styles.wrap}>
        {PERSONA_ACCENT_COLORS.map((color) => {
          // The palette is in lower case, so a saved '#EF4444' is lowered to match '#ef4444'. A
          // colour outside the palette matches no swatch, and then none is marked.
          const isChosen = color === value.toLowerCase();
          // The border has the same width in both states and takes the swatch's own colour while
          // it isn't chosen, so choosing one doesn't move its neighbours.
          return (
            <Pressable
              key={color}
              role="radio"
              accessibilityLabel={text('accentColorA11y', { color: names[color] })}
              selected={isChosen}
              onPress={() => onChange(color)}
              style={[
                styles.swatch,
                { backgroundColor: color, borderColor: isChosen ? colors.foreground : color },
              ]}
            >
              {isChosen && <Check size={16} strokeWidth={3} color="#ffffff" />}
            </Pressable>
          );
        })}
      </Row>
    </PersonaField>
  );
}

const styles = StyleSheet.create({
  field: { gap: 8 },
  label: { justifyContent: 'space-between' },
  wrap: { flexWrap: 'wrap' },
  instructions: { height: 140 },
  swatch: {
    width: 38,
    height: 38,
    borderRadius: 11,
    borderWidth: 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
