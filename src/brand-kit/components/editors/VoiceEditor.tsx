/*
 * Edits a brand's voice: four lists of short texts, an example text and a reading level. The
 * fields read from one 'voice' draft and write back through `merge`, each replacing only its own
 * member. The tables at the top tie the names stored in the draft to the keys of the translated
 * copy. `save` from the form hook goes to the scaffold.
 */
import { ChipListEditor } from '@/brand-kit/components/ChipListEditor';
import { ChoiceGroup } from '@/brand-kit/components/ChoiceGroup';
import { EditorScaffold } from '@/brand-kit/components/EditorScaffold';
import { LimitedField } from '@/brand-kit/components/fields';
import { getBrandKitCopy } from '@/brand-kit/data/brandKitCopy';
import { BRAND_LIMITS } from '@/brand-kit/data/brandKitRecord';
import { type KitEditorProps, useWholeSectionForm } from '@/brand-kit/data/useSectionForm';
import { useCopy } from '@/i18n/useCopy';

/**
 * The first word is the member of the draft. The second is the start of several keys: 'banned'
 * leads to `bannedHelp` in the copy and to `bannedMax` and `bannedCharMax` in `BRAND_LIMITS`. A
 * new list needs all of them.
 */
const LISTS = [
  ['tone', 'tone'],
  ['do', 'do'],
  ['dont', 'dont'],
  ['banned_words', 'banned'],
] as const;
/**
 * These are endings of copy keys, so 'Warm' becomes `suggestionWarm`. The user sees the translated
 * word, not this one.
 */
const TONES = [
  'Confident',
  'Warm',
  'Playful',
  'Authoritative',
  'Friendly',
  'Direct',
  'Optimistic',
  'Calm',
] as const;
/**
 * The first word is stored in the draft, and the second is the copy key for its label.
 */
const READING_LEVELS = [
  ['general', 'readingGeneral'],
  ['executive', 'readingExecutive'],
  ['technical', 'readingTechnical'],
  ['casual', 'readingCasual'],
] as const;

/** Describes how a brand's texts are written, such as their tone and the words to avoid. */
export function VoiceEditor(props: KitEditorProps) {
  const { canManage, onBack } = props;
  const { editorText } = useCopy(getBrandKitCopy);
  const { draft, save, merge } = useWholeSectionForm(props, 'voice');
  // Only the tone list gets these, with the first also as its placeholder. For the other lists the
  // spread value is false, which adds no props.
  const suggestions = TONES.map((tone) => editorText(`suggestion${tone}`));

  return (
    <EditorScaffold
      title={editorText('voiceTitle')}
      subtitle={editorText(canManage ? 'autoSaves' : 'readOnly')}
      onBack={onBack}
      save={save}
    >
      {LISTS.map(([member, name]) => (
        <ChipListEditor
          key={member}
          label={editorText(name)}
          helper={editorText(`${name}Help`)}
          values={draft[member]}
          onChange={(list) => merge({ [member]: list })}
          maxItems={BRAND_LIMITS[`${name}Max`]}
          maxItemLength={BRAND_LIMITS[`${name}CharMax`]}
          disabled={!canManage}
          {...(member === 'tone' && { suggestions, placeholder: suggestions[0] })}
        />
      ))}
      <LimitedField
        counted
        multiline
        label={editorText('exampleCopy')}
        placeholder={editorText('examplePlaceholder')}
        maxLength={BRAND_LIMITS.exampleCharMax}
        editable={canManage}
        value={draft.example_copy ?? ''}
        onChangeText={(typed) => merge({ example_copy: typed || undefined })}
      />
      <ChoiceGroup
        label={editorText('readingLevel')}
        options={READING_LEVELS.map(([value, name]) => ({ value, label: editorText(name) }))}
        value={draft.reading_level}
        disabled={!canManage}
        onChange={(reading_level) => merge({ reading_level })}
      />
    </EditorScaffold>
  );
}
