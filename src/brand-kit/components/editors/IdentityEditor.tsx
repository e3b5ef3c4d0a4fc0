/*
 * Shows the inputs for a kit's name, description and image switch, and keeps what is typed in a
 * draft for the 'identity' section. The kit's values are copied into `stored`, which goes to the
 * form hook with the rules for cleaning and checking. The three inputs write back through
 * `change`, and the hook's `save` is handed to the scaffold. Without `canManage`, the inputs are
 * disabled and the subtitle says so.
 */
import { EditorScaffold } from '@/brand-kit/components/EditorScaffold';
import { LimitedField } from '@/brand-kit/components/fields';
import { getBrandKitCopy } from '@/brand-kit/data/brandKitCopy';
import { BRAND_LIMITS } from '@/brand-kit/data/brandKitRecord';
import { type KitEditorProps, useSectionForm } from '@/brand-kit/data/useSectionForm';
import { useCopy } from '@/i18n/useCopy';
import { Card } from '@/ui/Card';
import { ListRow } from '@/ui/controls/ListRow';

export function IdentityEditor({ kit, contextId, onBack, canManage }: KitEditorProps) {
  const { editorText } = useCopy(getBrandKitCopy);
  const { nameMax, descriptionMax } = BRAND_LIMITS;
  // A kit without a description gets an empty string here, because the text field needs a string
  // and `clean` calls `trim` on it.
  const stored = {
    name: kit.name,
    description: kit.description ?? '',
    apply_to_images: kit.apply_to_images,
  };
  const { draft, edit, save } = useSectionForm({ contextId, canManage }, 'identity', stored, {
    clean: ({ name, description, ...others }) => ({
      ...others,
      name: name.trim(),
      description: description.trim(),
    }),
    // Trims for itself, so a name of three spaces counts as empty even if `clean` has not run on
    // it.
    isValid: ({ name }) => name.trim() !== '',
  });
  // Builds on the value that `edit` passes in, not on the `draft` of this render, and replaces
  // only the given fields.
  const change = (fields: Partial<typeof stored>) => edit((now) => ({ ...now, ...fields }));

  return (
    <EditorScaffold
      title={editorText('identityTitle')}
      subtitle={editorText(canManage ? 'autoSaves' : 'readOnly')}
      onBack={onBack}
      save={save}
    >
      <LimitedField
        counted
        label={editorText('name')}
        placeholder={editorText('namePlaceholder')}
        maxLength={nameMax}
        editable={canManage}
        value={draft.name}
        onChangeText={(name) => change({ name })}
      />
      <LimitedField
        counted
        multiline
        label={editorText('description')}
        placeholder={editorText('descriptionPlaceholder')}
        maxLength={descriptionMax}
        editable={canManage}
        value={draft.description}
        onChangeText={(description) => change({ description })}
      />
      <Card style={{ padding: 0 }}>
        <ListRow
          label={editorText('applyMedia')}
          description={editorText('applyMediaHelp')}
          disabled={!canManage}
          toggle={{
            value: draft.apply_to_images,
            onValueChange: (apply_to_images) => change({ apply_to_images }),
          }}
        />
      </Card>
    </EditorScaffold>
  );
}
