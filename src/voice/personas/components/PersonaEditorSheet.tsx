import { type PropsWithChildren, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { scrollDragProps } from '@/services/device/screen/scrollDrag';
import { haptics } from '@/services/device/system/haptics';
import { Button } from '@/ui/controls/Button';
import { ListRow } from '@/ui/controls/ListRow';
import { Text } from '@/ui/controls/Text';
import { TextField } from '@/ui/controls/TextField';
import { useFocusInView } from '@/ui/hooks/useFocusInView';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { PageSheet } from '@/ui/sheet/PageSheet';
import { GeminiVoiceOptions } from '@/voice/ui/components/voices/GeminiVoiceOptions';
import { stopVoicePreview } from '@/voice/ui/stores/voicePreview';
import {
  draftFor,
  type EditorRequest,
  inputFromDraft,
  PERSONA_DESCRIPTION_MAX,
  PERSONA_NAME_MAX,
} from '../data/personaDraft';
import type { VoicePersonaInput } from '../data/voicePersona';
import { useVoicePersonas } from '../data/voicePersonas';
import { getVoicePersonaCopy } from '../voicePersona.copy';
import { Field, Instructions, Languages, Swatches } from './PersonaFields';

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
      <Form>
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
      </Form>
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

const Form = ({ children }: PropsWithChildren) => (
  <ScrollView
    {...scrollDragProps()}
    {...useFocusInView()}
    keyboardShouldPersistTaps="handled"
    contentContainerStyle={styles.form}
  >
    {children}
  </ScrollView>
);

const styles = StyleSheet.create({
  form: { gap: 20, paddingTop: 6, paddingBottom: 20, paddingHorizontal: 20 },
  wide: { marginHorizontal: -12 },
  footer: { gap: 8, paddingVertical: 12, paddingHorizontal: 20 },
});
