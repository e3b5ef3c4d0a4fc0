/*
 * Lets the user create, edit or duplicate a persona in a sheet. The draft lives in a form store
 * that is found by name, not in the components, so it outlasts a closed sheet. The outer component
 * watches that store to know whether closing would leave unsaved input, while `Editor` shows the
 * fields and changes them. A save turns the draft into valid input, sends it, and closes the sheet
 * if it succeeds.
 */
import { type PropsWithChildren, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { useStore } from '@/services/createStore';
import { scrollDragProps } from '@/services/device/screen/scrollDrag';
import { haptics } from '@/services/device/system/haptics';
import { unsentForm } from '@/services/unsent';
import { Button } from '@/ui/controls/Button';
import { ListRow } from '@/ui/controls/ListRow';
import { Text } from '@/ui/controls/Text';
import { TextField } from '@/ui/controls/TextField';
import { TooLongWarning } from '@/ui/controls/TooLongWarning';
import { useFocusInView } from '@/ui/hooks/useFocusInView';
import { useUnsentForm } from '@/ui/hooks/useUnsentForm';
import { PageSheet } from '@/ui/sheet/PageSheet';
import { GeminiVoiceOptions } from '@/voice/ui/components/voices/GeminiVoiceOptions';
import { stopVoicePreview } from '@/voice/ui/stores/voicePreview';
import {
  draftFor,
  type EditorRequest,
  inputFromDraft,
  PERSONA_DESCRIPTION_MAX,
  PERSONA_NAME_MAX,
  type PersonaDraft,
} from '../data/personaDraft';
import type { VoicePersonaInput } from '../data/voicePersona';
import { createVoicePersona, updateVoicePersona } from '../data/voicePersonas';
import { getVoicePersonaCopy } from '../voicePersona.copy';
import { Instructions, Languages, PersonaField, Swatches } from './PersonaFields';

/**
 * Keys of the copy, one for each mode. `as const` keeps them as literal types, so that they can be
 * checked against the copy's keys.
 */
const TITLES = { create: 'newTitle', edit: 'editTitle', duplicate: 'duplicateTitle' } as const;

/** All new personas but duplicates share one form, which the device stores. */
const formNameOf = (request: EditorRequest) =>
  request.mode === 'create' ? 'persona' : `persona ${request.mode} ${request.persona.id}`;

type Props = { visible: boolean; request: EditorRequest; onClose: () => void };

export function PersonaEditorSheet({ visible, request, onClose }: Props) {
  const { text } = useCopy(getVoicePersonaCopy);
  // Must use the same name as `Editor`, or the sheet would watch a different form from the one
  // being filled in.
  const form = unsentForm<PersonaDraft>(formNameOf(request), 'persona');
  const isUnsaved = useStore(form.store, ({ changes, status }) =>
    // During a save, the sheet closes without asking.
    status === 'saving' ? false : Object.keys(changes).length > 0,
  );

  // Used both when the user closes the sheet and after a save, so that a voice sample doesn't play
  // on in either case.
  function close() {
    stopVoicePreview();
    onClose();
  }
  // A duplicate has its own title but shares the subtitle of a new persona, as saving it creates
  // one too.
  return (
    <PageSheet
      visible={visible}
      title={text(TITLES[request.mode])}
      description={text(request.mode === 'edit' ? 'editSubtitle' : 'createSubtitle')}
      closeLabel={text('closeEditorA11y')}
      unsaved={isUnsaved && 'storedOnDevice'}
      onDiscard={form.discard}
      onClose={close}
    >
      <Editor request={request} onSaved={close} />
    </PageSheet>
  );
}

function Editor({ request, onSaved }: { request: EditorRequest; onSaved: () => void }) {
  const { text } = useCopy(getVoicePersonaCopy);
  // Made once when the editor mounts, so that the starting values stay the same while the user
  // types. Built on each render, the name of a copy could change with the app's language.
  const [initialDraft] = useState(() => draftFor(request, (name) => text('copyName', { name })));
  const form = useUnsentForm(formNameOf(request), 'persona', initialDraft);
  const { fields: draft, change, isSaving } = form;
  // Empty as long as the draft can't be saved. That disables the button, and the check in
  // `onPress` lets `save` receive only complete input.
  const input = inputFromDraft(draft);
  // TypeScript follows this constant back to `request.mode`, so `request.persona` can be used in
  // the branch for editing.
  const isEditing = request.mode === 'edit';

  // Takes the input as it was at the press. What is typed while the request runs changes the
  // draft, but not what is sent.
  async function save(valid: VoicePersonaInput) {
    // `form.save` ignores a form without changes, but a duplicate may be saved as it is. Compared with `{}`, all is
    // changed.
    unsentForm<PersonaDraft>(formNameOf(request), 'persona').change(draft, {});
    // The branch depends on the mode alone: only an edit updates an existing persona, while a
    // duplicate is created like a new one and gets no id from its source.
    const isSaved = await form.save(
      () =>
        isEditing
          ? updateVoicePersona({ personaId: request.persona.id, input: valid })
          : createVoicePersona(valid),
      () => text('saveError'),
    );
    // Leaves before the form is discarded and the sheet is closed, so the user still has the draft
    // and can press the button again.
    if (!isSaved) return haptics.error();
    // What was typed during the save must not appear in the next new persona.
    if (!isEditing) form.discard();
    onSaved();
  }

  // Builds the copy's keys from the field's name: `tags` gives `tagsLabel` and `tagsPlaceholder`.
  // A new field here therefore needs both texts as well as a string in the draft.
  const textFieldProps = (field: 'name' | 'description' | 'tags') => ({
    value: draft[field],
    // Passes only the field that was edited, so the other fields needn't be repeated.
    onChangeText: (value: string) => change({ [field]: value }),
    accessibilityLabel: text(`${field}Label`),
    placeholder: text(`${field}Placeholder`),
  });

  // The footer is outside the scrolling form, so the button and the error stay in view however far
  // the user has scrolled.
  return (
    <>
      <Form>
        <PersonaField label={text('nameLabel')}>
          <TextField {...textFieldProps('name')} />
          <TooLongWarning text={draft.name} limit={PERSONA_NAME_MAX} />
        </PersonaField>
        <PersonaField label={text('descriptionLabel')}>
          <TextField {...textFieldProps('description')} />
          <TooLongWarning text={draft.description} limit={PERSONA_DESCRIPTION_MAX} />
        </PersonaField>
        <Instructions value={draft.instructions} onChange={(instructions) => change({ instructions })} />
        <PersonaField label={text('voiceLabel')}>
          <View style={styles.wide}>
            <GeminiVoiceOptions
              value={draft.defaultVoice}
              onSelect={(defaultVoice) => change({ defaultVoice })}
            />
          </View>
        </PersonaField>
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
        <PersonaField label={text('tagsLabel')}>
          <TextField {...textFieldProps('tags')} autoCapitalize="none" autoCorrect={false} />
        </PersonaField>
      </Form>
      <View style={styles.footer}>
        {form.hasFailed && (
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
          onPress={() => input && void save(input)}
        />
      </View>
    </>
  );
}

/**
 * With `handled`, a tap on a control works at once while the keyboard is open. By default, the
 * first tap would only close the keyboard.
 */
const Form = ({ children }: PropsWithChildren) => (
  <ScrollView
    ref={useFocusInView()}
    {...scrollDragProps()}
    keyboardShouldPersistTaps="handled"
    contentContainerStyle={styles.form}
  >
    {children}
  </ScrollView>
);

/**
 * `wide` takes back 12 of the form's side padding of 20, so the voices and the search switch begin
 * 8 from the edge.
 */
const styles = StyleSheet.create({
  form: { gap: 20, paddingTop: 6, paddingBottom: 20, paddingHorizontal: 20 },
  wide: { marginHorizontal: -12 },
  footer: { gap: 8, paddingVertical: 12, paddingHorizontal: 20 },
});
