import Check from 'lucide-react-native/icons/check';
import { type PropsWithChildren, type ReactNode, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { scrollDragProps } from '@/services/device/screen/scrollDrag';
import { haptics } from '@/services/device/system/haptics';
import { lookUp } from '@/services/parse';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Chip } from '@/ui/controls/Chip';
import { ListRow } from '@/ui/controls/ListRow';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { TextField } from '@/ui/controls/TextField';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { Row } from '@/ui/Row';
import { PageSheet } from '@/ui/sheet/PageSheet';
import { Eyebrow } from '@/voice/ui/components/Eyebrow';
import { GeminiVoiceOptions } from '@/voice/ui/components/voices/GeminiVoiceOptions';
import { stopVoicePreview } from '@/voice/ui/stores/voicePreview';
import {
  draftFor,
  type EditorRequest,
  inputFromDraft,
  LIVE_PERSONA_INSTRUCTION_MAX,
  LIVE_PERSONA_INSTRUCTION_MIN,
  PERSONA_ACCENT_COLORS,
  PERSONA_DESCRIPTION_MAX,
  PERSONA_NAME_MAX,
} from '../data/personaDraft';
import type { VoicePersonaInput } from '../data/voicePersona';
import { useVoicePersonas } from '../data/voicePersonas';
import { getPersonaLanguages } from '../personaLanguages.copy';
import { getVoicePersonaCopy } from '../voicePersona.copy';

const TITLES = { create: 'newTitle', edit: 'editTitle', duplicate: 'duplicateTitle' } as const;

type Props = { visible: boolean; request: EditorRequest; onClose: () => void };

/** It starts from its first `request`: give it a new `key` for another. */
export function PersonaEditorSheet({ visible, request, onClose }: Props) {
  const { text } = useCopy(getVoicePersonaCopy);
  const { createPersona, updatePersona } = useVoicePersonas(false);
  const [draft, setDraft] = useState(() => draftFor(request, (name) => text('copyName', { name })));
  const [hasFailed, setFailed] = useState(false);
  const change = (changes: Partial<typeof draft>) => setDraft((before) => ({ ...before, ...changes }));
  const input = inputFromDraft(draft);
  const isEditing = request.mode === 'edit';

  function close() {
    stopVoicePreview();
    onClose();
  }
  const [isSaving, save] = useSingleFlight((valid: VoicePersonaInput) => {
    setFailed(false);
    const saving = isEditing
      ? updatePersona({ personaId: request.persona.id, input: valid })
      : createPersona(valid);
    return saving.then(close, () => {
      haptics.error();
      setFailed(true);
    });
  });

  const line = (field: 'name' | 'description' | 'tags') => ({
    value: draft[field],
    onChangeText: (value: string) => change({ [field]: value }),
    accessibilityLabel: text(`${field}Label`),
    placeholder: text(`${field}Placeholder`),
  });

  return (
    <PageSheet
      visible={visible}
      title={text(TITLES[request.mode])}
      description={text(isEditing ? 'editSubtitle' : 'createSubtitle')}
      closeLabel={text('closeEditorA11y')}
      onClose={close}
    >
      <ScrollView
        {...scrollDragProps}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.form}
      >
        <Field label={text('nameLabel')}>
          <TextField {...line('name')} maxLength={PERSONA_NAME_MAX} />
        </Field>
        <Field label={text('descriptionLabel')}>
          <TextField {...line('description')} maxLength={PERSONA_DESCRIPTION_MAX} />
        </Field>
        <Instructions value={draft.instructions} onChange={(instructions) => change({ instructions })} />
        <Field label={text('voiceLabel')}>
          <View style={styles.wide}>
            <GeminiVoiceOptions
              value={draft.defaultVoice}
              onSelect={(defaultVoice) => change({ defaultVoice })}
            />
          </View>
        </Field>
        <Languages
          value={draft.defaultLanguage}
          onChange={(defaultLanguage) => change({ defaultLanguage })}
        />
        <ListRow
          label={text('liveSearch')}
          description={text('liveSearchHelp')}
          accessibilityLabel={text('liveSearch')}
          toggle={{ value: draft.searchEnabled, onValueChange: (searchEnabled) => change({ searchEnabled }) }}
          style={styles.wide}
        />
        <Swatches value={draft.accentColor} onChange={(accentColor) => change({ accentColor })} />
        <Field label={text('tagsLabel')}>
          <TextField {...line('tags')} autoCapitalize="none" autoCorrect={false} />
        </Field>
      </ScrollView>
      <View style={styles.footer}>
        {hasFailed && (
          <Text role="alert" size={13} color="destructive" align="center">
            {text('saveError')}
          </Text>
        )}
        <Button
          size="large"
          label={text(isEditing ? 'saveChanges' : 'savePersona')}
          busy={isSaving}
          spinnerReplaces="content"
          disabled={!input || isSaving}
          haptic="mediumImpact"
          onPress={() => input && save(input)}
        />
      </View>
    </PageSheet>
  );
}

const Field = ({ label, aside, children }: PropsWithChildren<{ label: string; aside?: ReactNode }>) => (
  <View style={styles.field}>
    <Row style={styles.label}>
      <Eyebrow>{label}</Eyebrow>
      {aside}
    </Row>
    {children}
  </View>
);

type ChoiceProps = { value: string; onChange: (value: string) => void };

function Instructions({ value, onChange }: ChoiceProps) {
  const { text } = useCopy(getVoicePersonaCopy);
  const { length } = value.trim();
  const isShort = length < LIVE_PERSONA_INSTRUCTION_MIN;
  return (
    <Field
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
        maxLength={LIVE_PERSONA_INSTRUCTION_MAX}
        accessibilityLabel={text('instructionsLabel')}
        placeholder={text('instructionsPlaceholder')}
        style={styles.instructions}
      />
      {isShort && length > 0 && (
        <Text testID="voice-warning" size={12} color="warning" align="start">
          {text('minimumCharacters', { count: LIVE_PERSONA_INSTRUCTION_MIN })}
        </Text>
      )}
    </Field>
  );
}

function Languages({ value, onChange }: ChoiceProps) {
  const { text } = useCopy(getVoicePersonaCopy);
  const names = { '': text('multilingual'), ...useCopy(getPersonaLanguages) };
  return (
    <Field label={text('conversationLanguageLabel')}>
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
    </Field>
  );
}

function Swatches({ value, onChange }: ChoiceProps) {
  const { colors } = useTheme();
  const { text } = useCopy(getVoicePersonaCopy);
  return (
    <Field label={text('accentColorLabel')}>
      <Row role="radiogroup" aria-label={text('accentColorLabel')} gap={10} style={styles.wrap}>
        {PERSONA_ACCENT_COLORS.map((color) => {
          const isChosen = color === value.toLowerCase();
          return (
            <Pressable
              key={color}
              role="radio"
              accessibilityLabel={text('accentColorA11y', { color })}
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
    </Field>
  );
}

const styles = StyleSheet.create({
  form: { gap: 20, paddingTop: 6, paddingBottom: 20, paddingHorizontal: 20 },
  field: { gap: 8 },
  label: { justifyContent: 'space-between' },
  wide: { marginHorizontal: -12 },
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
  footer: { gap: 8, paddingVertical: 12, paddingHorizontal: 20 },
});
